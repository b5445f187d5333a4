import { appConf } from '@/core/config/appConf';
import { useOverlays } from '@/core/overlays';
import { usePrompt } from '@/core/prompt';
import { maybeText, number, shape, type ID } from '@/core/requests';

/** A request to print a booklet of the questions that a child got wrong. */
export interface BookletOrder {
  /** The child's uid on the classroom platform. */
  userID: ID;
  childName: string;
  host: string;
  /** Name of the school subject. Used in the PDF's file name. */
  subject: string;
  subjectID?: ID;
  /** Heading printed above the questions. */
  title?: string;
  /** Comma-separated ids of the wrong questions, passed to the print page as they are. */
  wrongIDs: string;
  /** Number of questions. */
  count: number;
}

export const booklets = [
  { type: 'teacher', title: '练习本', text: '题目、答案解析分开排版。', pages: ['题目1', '题目2', '答案1', '答案2'] },
  {
    type: 'student',
    title: '复习本',
    text: '题目、答案解析、举一反三试题合并排版。',
    pages: ['题目1', '答案1', '题目2', '答案2'],
  },
] as const;

export type Booklet = (typeof booklets)[number];

/** Returns the URL of the external page that lays out a booklet and posts it back as a PDF. */
export function printPageAddress(
  { type }: Booklet,
  { userID, title, wrongIDs, subjectID, childName, host }: BookletOrder,
) {
  const query = Object.entries({
    userID,
    type,
    title,
    wrongIDs,
    subjectIDs: subjectID ?? '',
    from: 'app',
    uname: childName,
    host,
  })
    .filter(([, value]) => value !== undefined)
    // Leave commas, colons and slashes unescaped, because not every version of the print page decodes them.
    .map(([name, value]) => `${name}=${encodeURIComponent(value!).replace(/%(2C|3A|2F)/g, decodeURIComponent)}`);
  return `${appConf.printHosts[appConf.serverType === 1 ? 1 : 0]}/practice.html?${query.join('&')}`;
}

/** Message from the print page: its progress, and at the end the whole PDF in `data`. */
export const printMessage = shape({ curPdf: number, page: number, data: maybeText });

/** Returns true in the native app. Browsers can't save the booklet file, so there a dialog refers the user to the app. */
export function mayPrint() {
  if (appConf.terminalType === 0) return true;
  void usePrompt().alert({
    title: '温馨提示',
    body: '抱歉，微信端暂不支持错题打印功能，请在MarevoAPP使用该功能。',
    ok: '关闭',
  });
  return false;
}

/** Lets the parent choose a kind of booklet, preview it and share it with a printer or another app. */
export async function printBooklet(order: BookletOrder) {
  const { open, openSheet } = useOverlays();
  const booklet = await openSheet(() => import('./BookletChooser.vue'));
  if (booklet) await open(() => import('./BookletView.vue'), { order, booklet });
}
