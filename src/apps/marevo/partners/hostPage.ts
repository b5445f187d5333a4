import { appConf } from '@/core/config/appConf';
import { wait } from '@/core/wait';

/** The API that a partner's page exposes to the app embedded in it. */
interface HostPage {
  getUserData: (app: { appId: number }) => Promise<{ code: number; msg?: string; data?: { encryptStr?: string } }>;
  goBack: (options: object) => void;
}

declare global {
  interface Window {
    appUtil?: HostPage;
  }
}

function lookOut() {
  try {
    return window.parent.appUtil;
  } catch {
    // Reading a parent window of another origin throws. Such a window is not a partner's page.
    return undefined;
  }
}

const settle = 300;

/**
 * Returns the API of the partner's page that embeds the app, if there is one. Retries
 * once, because that page may set it up shortly after the app starts.
 */
export async function hostPage() {
  const page = lookOut();
  if (page) return page;
  await wait(settle);
  return lookOut();
}

export const ownID = () => appConf.partnerAppID[appConf.serverType === 0 ? 0 : 1];
