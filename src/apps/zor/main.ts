import { receiveSession } from '@/features/entrance/handedSession';
import { startSubApp } from '@/features/entrance/startSubApp';
import '@/ui/theme/theme.css';
import { zor } from './profile';

receiveSession();
void startSubApp(zor);
