import { utilsPlugin } from '@/core/native/utilsPlugin';
import { isCustomized } from '@/core/start/tablet';
import { openDownloadPage } from './outside';

const meetingApp = 'air.com.qlbanvo.varnelo';

/** A live lesson's room in the meeting app, as returned by the platform. */
export interface Room {
  roomID: string | number;
  account: string;
  password: string;
}

/**
 * Puts a value into the meeting app's URL as the platform sent it, because it may already be encoded.
 * Only "&" and "#" are escaped, because they would cut the value off.
 */
const field = (value: string | number) => String(value).replace(/[&#]/g, encodeURIComponent);

const addressOf = ({ roomID, account, password }: Room) =>
  `com.qlbanvo.varnelo://?lang=&roomID=${field(roomID)}&account=${field(account)}&password=${field(password)}` +
  `&visitorFlag=0&encryptPwdFlag=1&server=&userParameter=1&rnd=${Math.round(Math.random() * 1000)}`;

/**
 * Joins a live lesson in the meeting app. If that app isn't installed, opens its download
 * page and returns false. Rejects if the phone cannot start it.
 */
export async function startLive(room: Room): Promise<boolean> {
  const { status } = await utilsPlugin.checkAppInstall(meetingApp);
  if (status === 0) {
    await utilsPlugin.startActivityByUri({ uri: addressOf(room), clearTop: true });
    return true;
  }
  // Don't open the download page on a managed tablet, because it gets its apps from its own installer.
  if (!isCustomized.value) openDownloadPage(meetingApp);
  return false;
}
