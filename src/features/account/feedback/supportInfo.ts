import { appConf } from '@/core/config/appConf';
import { usePrompt } from '@/core/prompt';

/** Returns the app's non-secret settings, for the support team. */
function describeApp() {
  const {
    appVersion: { version, no, sno },
    packageName,
    appKey,
    serverType,
    terminalType,
    domain,
    domain_sv,
    socket,
  } = appConf;
  return JSON.stringify(
    { version, no, sno, packageName, appKey, serverType, terminalType, domain, domain_sv, socket },
    undefined,
    1,
  );
}

const tapsWanted = 5;
const forgetAfter = 5000;

/** Returns a click handler that shows the app's settings after five quick taps on the screen's header. */
export function useSupportTaps() {
  let taps = 0;
  return ({ target }: Event) => {
    if (!(target as Element).closest('.page-header')) return;
    setTimeout(() => {
      taps = 0;
    }, forgetAfter);
    taps++;
    if (taps === tapsWanted)
      void usePrompt().alert({ title: 'appConf', body: `${describeApp()}\n${navigator.userAgent}` });
  };
}
