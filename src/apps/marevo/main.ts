import { startApp } from '@/core/start/startApp';
import { runStartDuties } from '@/core/start/duties';
import { useDisclaimers } from '@/kits/consent/consent';
import '@/ui/theme/theme.css';
import App from './App.vue';
import { marevo } from './profile';

void startApp(marevo, {
  root: App,
  upcoming: () => import('./start/UpcomingScreen.vue'),
}).then(() => runStartDuties({
  askConsent: useDisclaimers().showConfirm,
  checkUpdate: async () => {},
}));
