import '@/core/start/polyfills';
import { startSubApp } from '@/features/account/entrance/startSubApp';
import '@/ui/theme/theme.css';
import { svapp } from './profile';

void startSubApp(svapp);
