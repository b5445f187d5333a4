import { startSubApp } from '@/features/entrance/startSubApp';
import '@/ui/theme/theme.css';
import { zor } from './profile';

void startSubApp(zor);
