/*
 * Starts zor after receiving a handed session. The polyfills are imported first, so that they run
 * before the other modules.
 */
import '@/core/start/polyfills';
import { receiveSession } from '@/features/account/entrance/handedSession';
import { startSubApp } from '@/features/account/entrance/startSubApp';
import '@/ui/theme/theme.css';
import { zor } from './profile';

receiveSession();
void startSubApp(zor);
