import { usePrompt } from '@/core/prompt';
import { createQueue } from '@/core/queue';
import type { ID } from '@/core/requests';
import { localStorage } from '@/core/storage';
import { wait } from '@/core/wait';
import { iasPlugin, type ScannerEvent, type ScanSession } from '@/device/plugins/iasPlugin';
import type { ScannedCard } from '@/device/plugins/scannedCard';
import { filesOf, keepFiles, removeFiles } from './cardFiles';
import { readScores, scoreWarning } from './handwrittenScores';

/** Settings and callbacks that a caller passes to `createScanner`. */
export interface ScannerOptions {
  session: ScanSession;
  /** Loads the ids of the paper's current items; the paper may have changed since its cards were printed. */
  getItemIDs: (paperID: ID) => Promise<ID[]>;
  /**
   * Validates and stores a scanned card, using the check functions that `createScanner` returns.
   * `items` holds the paper's item ids, or is undefined if loading them failed.
   */
  take: (card: ScannedCard, items?: ID[]) => Promise<void>;
  hasCards: () => boolean;
  /** Returns the text of the scanner's status line. */
  status: () => string;
  /** Returns the confirmation text to show before leaving, or undefined to leave without asking. */
  risk: () => string | undefined;
  /** Field that receives the handwritten scores: `sScore` for the pupil's own, `tScore` for the teacher's. */
  scoredBy: 'sScore' | 'tScore';
  /** Opens the screen that shows the scanned cards. May be called several times, because the user can go back and scan more. */
  review: () => void;
  /** Called when the user quits and the cards are discarded. */
  leave: () => void;
}

const mismatch = '答题卡的题目信息与试卷的题目信息不符';
const mismatchQuestion = `${mismatch}，是否继续扫描？选择“继续”，修改过或新添加的题目可能无法录入答案；选择“退出”，退出扫描。`;
const weakCameraQuestion =
  '您的设备相机低于800万像素（建议使用高于800万像素的设备），不支持识别手写分数。选择“继续”，将继续扫描答题卡但不识别手写分数。是否继续扫描？';

/** Camera resolution in pixels at or below which handwritten digits cannot be recognised reliably. */
const enoughPixels = 7_000_000;
let isWeakCameraAccepted = false;

const warningsOff = 'notShowScoreTip';

/** Shows a two-button dialog over the native scanner. Resolves with true if the second button was tapped. */
export const ask = async (text: string, first: string, second: string) =>
  (await iasPlugin.confirm(text, { title: '提示', buttons: [first, second], cancelable: false })) === 2;

/** Shows an alert over the native scanner. */
export const tell = (text: string, button = '知道了', title = '提示') =>
  iasPlugin.confirm(text, { title, buttons: [button], cancelable: false });

const itemsOf = (cards: ScannedCard[]) =>
  cards
    .flatMap(({ exam }) => exam.exercises)
    .flatMap(({ items }) => items)
    .map(({ exerciseItemID }) => exerciseItemID)
    .filter(Boolean);

const holdsAll = (cards: ScannedCard[], itemIDs: ID[]) => new Set(itemsOf(cards).map(String)).size === itemIDs.length;

/** Drives the phone's native answer card scanner, and passes each recognised card to `options.take` to accept or reject. */
export function createScanner(options: ScannerOptions) {
  /** Paths of all images that the scanner has made, to delete at the end. */
  const files = new Set<string>();
  const itemIDs = new Map<string, ID[]>();
  const passedCards = new Set<string>();
  const passedPapers = new Set<string>();
  let lastFailure = '未录入答案';
  let isOver = false;

  /** Rejects a card and shows `text` in the scanner. `reason` is kept, and shown if the user then finishes without any accepted card. */
  const refuse = (text: string, reason = text) => {
    lastFailure = reason;
    return iasPlugin.refuse(text);
  };
  const showStatus = () => iasPlugin.setStatusLine(options.status());

  /** Stops accepting cards and deletes their image files. */
  function end() {
    if (isOver) return;
    isOver = true;
    void removeFiles(files);
  }

  /** Moves the card's images to a folder where later scans cannot overwrite them. Returns false if the scan has ended meanwhile. */
  async function secure(card: ScannedCard) {
    await keepFiles(card, files);
    if (isOver) void removeFiles(filesOf(card));
    return !isOver;
  }

  /** Quits the scanner. If scanned cards would be lost, asks for confirmation first. */
  async function mayLeave() {
    if (isOver) return;
    const question = options.risk();
    if (question && (await ask(question, '退出', '取消'))) return;
    options.leave();
    end();
    // Wait briefly, so that the app has navigated before the native scanner closes and uncovers it.
    await wait(100);
    await iasPlugin.close();
  }

  /**
   * Called when the user taps "退出" (quit) or cancels in a dialog about a card. Offers to quit the scanner. If the user
   * stays, sends the native scanner an empty result, because it waits for one for every card.
   */
  async function turnAway() {
    await mayLeave();
    if (!isOver) await iasPlugin.accept('');
    return false;
  }

  async function loadItemIDs(paperID: ID) {
    const known = itemIDs.get(String(paperID)) ?? (await options.getItemIDs(paperID).catch(() => undefined));
    if (known) itemIDs.set(String(paperID), known);
    return known;
  }

  /**
   * Checks that the card's items are still in the paper. If the paper has changed since the card was
   * printed, asks the user whether to continue. Returns false if the user declines.
   */
  async function hasItsItems(card: ScannedCard, items?: ID[]) {
    const { eid, cardnum, pageCount } = card.cardInfo;
    // Each card number is checked only once, even across different papers.
    if (!items || passedCards.has(String(cardnum)) || passedPapers.has(String(eid))) return true;
    passedCards.add(String(cardnum));
    if (itemsOf([card]).every((item) => items.some((known) => String(known) === String(item)))) {
      return Number(pageCount) !== 1 || isWhole([card], items);
    }
    lastFailure = mismatch;
    if (!(await ask(mismatchQuestion, '退出', '继续'))) return turnAway();
    passedPapers.add(String(eid));
    await iasPlugin.refuse(mismatch);
    return true;
  }

  /** Checks that the cards cover every item of the paper; if not, asks the user whether to continue. */
  async function isWhole(cards: ScannedCard[], items: ID[]) {
    if (!holdsAll(cards, items) && !(await ask(mismatchQuestion, '退出', '继续'))) return turnAway();
    passedPapers.add(String(cards[0]!.cardInfo.eid));
    return true;
  }

  /**
   * If this card is the last missing page of the paper, checks that the cards together cover
   * all of the paper's items. `held` lists the cards scanned before.
   */
  async function completes(card: ScannedCard, held: ScannedCard[], items?: ID[]) {
    const { eid, pageCount } = card.cardInfo;
    const cards = [...held, card];
    const isLast = cards.length === Number(pageCount) && cards.length > 1;
    return !isLast || !items || passedPapers.has(String(eid)) || isWhole(cards, items);
  }

  /** Reads the handwritten scores and warns about invalid ones. Returns false if the user cancels. */
  async function takeScores(card: ScannedCard) {
    const { cardInfo, pixel, exam } = card;
    if (Number(cardInfo.grade) === 1 && pixel <= enoughPixels) {
      if (!isWeakCameraAccepted && !(await ask(weakCameraQuestion, '取消', '继续'))) return turnAway();
      isWeakCameraAccepted = true;
      return true;
    }
    const found = readScores(exam.exercises, options.scoredBy);
    if (found.tooHigh.length) card.numberFeedback = true;
    const warning = scoreWarning(found);
    if (warning && !localStorage.get(warningsOff) && !(await ask(warning, '不再提醒', '知道了')))
      localStorage.set(warningsOff, 1);
    return true;
  }

  async function take(card: ScannedCard) {
    for (const path of filesOf(card)) files.add(path);
    await options.take(card, await loadItemIDs(card.cardInfo.eid));
  }

  async function finish() {
    if (!options.hasCards()) return usePrompt().showTip(`${lastFailure},无法提交!`);
    options.review();
    await wait(100);
    await iasPlugin.close();
  }

  async function pause() {
    if (options.hasCards()) await finish();
    if (await usePrompt().confirm({ title: '提示', body: '已暂停扫卷,是否继续？', ok: '继续' })) await open();
  }

  /** Processes one card at a time, because each card may open a dialog. */
  const cardQueue = createQueue();

  function follow(event: ScannerEvent) {
    // If the scan has ended (for example on sign-out) but the native scanner is still open, close it.
    if (isOver) return void iasPlugin.close();
    if (event.type === 1)
      void cardQueue
        .add(async () => (isOver ? undefined : take(event.card)))
        .catch((error) => {
          console.error(error);
          return iasPlugin.refuse('识别失败，请重新扫描');
        });
    else void [mayLeave, finish, pause][event.action - 1]!();
  }

  /** Opens or reopens the native scanner. Resolves after a short delay, by when it covers the app. */
  async function open() {
    iasPlugin.startScan(
      options.session,
      follow,
      () => isOver || usePrompt().showTip('扫描失败，请检查是否允许使用相机'),
    );
    await wait(400);
    // Ignore a failure, because the scanner may have closed again by now.
    await showStatus().catch(() => {});
  }

  return { files, open, end, secure, refuse, showStatus, hasItsItems, completes, takeScores, isOver: () => isOver };
}
