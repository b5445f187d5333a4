import '@/core/start/polyfills';
import { startSubApp } from '@/features/account/entrance/startSubApp';
import '@/ui/theme/theme.css';
import { dremo } from './profile';

void startSubApp(dremo);
