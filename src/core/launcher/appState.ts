import { defineStore } from 'pinia';
import { ref } from 'vue';
import { appConf } from '../config/appConf';
import { runMode } from '../config/runMode';
import { hasNative, sendToNative } from '../native/channel';
import { isAndroid } from '../native/environment';
import { utilsPlugin } from '../native/utilsPlugin';
import { holdBackButton } from '../navigation/backButton';
import { isMainApp, useAppProfile, type SubApp } from '../profile';
import { usePrompt } from '../prompt';
import { sessions } from '../session/sessions';
import { localStorage, serviceManager } from '../storage';
import { launchQuery, serversOf, storageInside, subAppFolder, type LaunchData } from './launchData';

const hostTypes = { main: 3, sub: 1 };

/** Store that opens a sub-app at a given screen. The sub-app signs in with the session that is passed as the `ssk` parameter. */
export const useAppState = defineStore('appState', () => {
  /** URL that `SubAppFrame` shows over the app; used in browsers only. */
  const frameUrl = ref('');
  let release = () => {};

  function openFrame(url: string) {
    closeFrame();
    frameUrl.value = url;
    release = holdBackButton('subApp', closeFrame);
  }

  function closeFrame() {
    frameUrl.value = '';
    release();
  }

  function open(app: SubApp, state: string, { ssk = '', ...param }: Record<string, unknown> & { ssk?: string }) {
    if (!useAppProfile().subApps.includes(app)) {
      void usePrompt().alert({ title: '敬请期待', body: '这个功能还在准备中' });
      return;
    }
    const data: LaunchData = {
      state,
      param,
      ...(app === 'dremo' && { serverType: appConf.serverType }),
      svHost: appConf.subAppHosts[serversOf[app]][appConf.serverType === 1 ? 1 : 0],
      hostType: isMainApp() ? hostTypes.main : hostTypes.sub,
      // Orders are placed on the parent's account, and only the main app has the parent's session.
      hostSsk: isMainApp() ? sessions.ssk : '',
    };
    const url = `${subAppFolder(app)}index.html${launchQuery(ssk, data)}`;
    if (!hasNative()) openFrame(url);
    else if (isAndroid()) utilsPlugin.openUrl(url);
    else sendToNative('SecondWebViewPlugin', 'show', [url]);
  }

  // When the user signs out, also remove the stored accounts of the sub-apps that this app opens. Their unsent data is not removed.
  serviceManager.addService({
    clearCache() {
      if (runMode() === 'inside') return;
      for (const app of useAppProfile().subApps) localStorage.removeForeign(storageInside(app), '-appDB.user');
    },
  });

  const opener = (app: SubApp) => (state: string, params: Record<string, unknown> & { ssk?: string }) =>
    open(app, state, params);

  return {
    frameUrl,
    closeFrame,
    goPluvo: opener('pluvo'),
    goDremo: opener('dremo'),
    goSvapp: opener('svapp'),
    goZor: opener('zor'),
  };
});
