import {
  dataOf,
  maybeId,
  maybeNumber,
  maybeText,
  number,
  requestSV,
  shape,
  text,
  type Clean,
  type ID,
} from '@/core/requests';
import { lessonCourse } from '@/kits/resources/courses';

const resource = shape({ url: text, title: text });
const words = shape({ text });
const section = shape({ value: maybeId, tagID: maybeId, type: maybeId });
const appOffer = shape({ url: text, name: text, imageUrl: maybeText, backgroundUrl: maybeText });
export type AppOffer = Clean<typeof appOffer>;

/** The content of a scanned QR code. `rtype` determines which of the other fields applies. */
export const scannedCode = shape({
  rtype: number,
  backlink: resource,
  sitelink: resource,
  img: resource,
  sound: resource,
  document: resource,
  ebook: resource,
  weike: resource,
  course: lessonCourse,
  text: words,
  unknow: words,
  review: section,
  reviewMod: section,
  apk: appOffer,
});
export type ScannedCode = Clean<typeof scannedCode>;

/** Extracts the code from a scanned text. Some QR codes hold a JSON array, whose first element is the code. */
export function readCode(scanned: string) {
  try {
    const list: unknown = JSON.parse(scanned);
    if (Array.isArray(list)) return { code: String(list[0] ?? ''), action: 2 };
  } catch {
    // Not JSON: use the text as it is.
  }
  return { code: scanned, action: 0 };
}

export const lookUp = async (code: ReturnType<typeof readCode>) =>
  dataOf(scannedCode, await requestSV.jsonp('scan', { _host: 'SCAN_HOST', ...code, scene: 0 }));

export const access = shape({ checkStatus: maybeNumber, checkMsg: text });
/** Checks whether the pupil may use the lessons that a QR code links to. */
export const checkAccess = async (type: number, value?: ID) =>
  dataOf(access, await requestSV.jsonp('task/checkStatus', { type, value }));
