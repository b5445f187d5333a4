import { appConf } from '@/core/config/appConf';
import { BackPriority } from '@/core/navigation';
import { useOverlays } from '@/core/overlays';
import { usePrompt } from '@/core/prompt';
import { maybeText, number, shape, type ID } from '@/core/requests';

/** What is to be printed: questions that a child got wrong. */
export interface BookletOrder {
  /** The child at school: its uid, its name and its school's server. */
  userID: ID;
  childName: string;
  host: string;
  /** Names the file, beside the child and the kind of booklet. */
  subject: string;
  subjectID?: ID;
  /** Stands above the questions. */
  title?: string;
  /** The questions' ids with their commas, as the print page reads them for this order. */
  wrongIDs: string;
  /** How many these are. */
  count: number;
}

export const booklets = [
  { type: 'teacher', title: '练习本', text: '题目、答案解析分开排版。', pages: ['题目1', '题目2', '答案1', '答案2'] },
  { type: 'student', title: '复习本', text: '题目、答案解析、举一反三试题合并排版。', pages: ['题目1', '答案1', '题目2', '答案2'] },
] as const;

export type Booklet = typeof booklets[number];

/** The page outside the app that lays out a booklet and posts it back as a PDF. */
export function printPageAddress({ type }: Booklet, { userID, title, wrongIDs, subjectID, childName, host }: BookletOrder) {
  const query = Object.entries({ userID, type, title, wrongIDs, subjectIDs: subjectID ?? '', from: 'app', uname: childName, host })
    .filter(([, value]) => value !== undefined)
    // Commas, colons and slashes stay as they are: not every print page decodes them.
    .map(([name, value]) => `${name}=${encodeURIComponent(value!).replace(/%(2C|3A|2F)/g, decodeURIComponent)}`);
  return `${appConf.printHosts[appConf.serverType === 1 ? 1 : 0]}/practice.html?${query.join('&')}`;
}

/** What the print page tells: which page it works at, and in the end the whole document. */
export const printMessage = shape({ curPdf: number, page: number, data: maybeText });

/** Booklets are files: browsers are told where they can be had. */
export function mayPrint() {
  if (appConf.terminalType === 0) return true;
  void usePrompt().alert({ title: '温馨提示', body: '抱歉，微信端暂不支持错题打印功能，请在MarevoAPP使用该功能。', ok: '关闭' });
  return false;
}

/** Lets the parent choose a kind of booklet, look through it and hand it to a printer or another app. */
export async function printBooklet(order: BookletOrder) {
  const { open, openSheet } = useOverlays();
  const booklet = await openSheet(() => import('./BookletChooser.vue'));
  // Lies below its own question whether to leave.
  if (booklet) await open(() => import('./BookletView.vue'), { order, booklet }, BackPriority.scanner);
}
