import { appConf } from '@/core/config/appConf';
import { wait } from '@/core/wait';

/** What a partner's page offers the app that runs inside it. */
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
    // A page of another origin, which is no partner's.
    return undefined;
  }
}

const settle = 300;

/** The page around the app; it may need a moment after the app's start. */
export async function hostPage() {
  const page = lookOut();
  if (page) return page;
  await wait(settle);
  return lookOut();
}

export const ownID = () => appConf.partnerAppID[appConf.serverType === 0 ? 0 : 1];
