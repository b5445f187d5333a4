import { startApp } from '@/core/start/startApp';
import { runStartDuties } from '@/core/start/duties';
import { nameReferer } from '@/device/mediaReferer';
import { showConfirm } from '@/kits/consent/consent';
import AppFrame from '@/ui/frame/AppFrame.vue';
import '@/ui/theme/theme.css';
import { marevo } from './profile';

void nameReferer();
void startApp(marevo, AppFrame).then(() => runStartDuties({
  askConsent: showConfirm,
  checkUpdate: async (uid) => (await import('@/device/update')).systemFactory.autoCheckUpdate(uid),
}));
