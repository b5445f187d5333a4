import '@/core/start/polyfills';
import { startSubApp } from '@/features/account/entrance/startSubApp';
import '@/ui/theme/theme.css';
import { pluvo } from './profile';

void startSubApp(pluvo);
