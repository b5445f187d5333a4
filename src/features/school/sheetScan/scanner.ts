import { usePrompt } from '@/core/prompt';
import type { ID } from '@/core/requests';
import { localStorage } from '@/core/storage';
import { wait } from '@/core/wait';
import { iasPlugin, type ScannerEvent, type ScanSession } from '@/device/plugins/iasPlugin';
import type { ScannedCard } from '@/device/plugins/scannedCard';
import { filesOf, keepFiles, removeFiles } from './cardFiles';
import { readScores, scoreWarning } from './handwrittenScores';

/** What somebody scans cards for. */
export interface ScannerUse {
  session: ScanSession;
  /** The items that a paper has now: it may have been changed since its cards were printed. */
  getItemIDs: (paperID: ID) => Promise<ID[]>;
  /** Checks a card and keeps it, with the help of the scanner's own checks. `items` are missing when they could not be had. */
  take: (card: ScannedCard, items?: ID[]) => Promise<void>;
  hasCards: () => boolean;
  /** What the scanner tells all the time. */
  status: () => string;
  /** The question to who wants to leave; without one the way is free. */
  risk: () => string | undefined;
  /** Whose handwritten scores the cards carry. */
  scoredBy: 'sScore' | 'tScore';
  /** Shows what has been scanned. Called again when more was added. */
  review: () => void;
  /** The cards are given up. */
  leave: () => void;
}

const mismatch = '答题卡的题目信息与试卷的题目信息不符';
const mismatchQuestion = `${mismatch}，是否继续扫描？选择“继续”，修改过或新添加的题目可能无法录入答案；选择“退出”，退出扫描。`;
const weakCameraQuestion = '您的设备相机低于800万像素（建议使用高于800万像素的设备），不支持识别手写分数。选择“继续”，将继续扫描答题卡但不识别手写分数。是否继续扫描？';

/** With fewer pixels handwritten digits are guesswork. */
const enoughPixels = 7_000_000;
let isWeakCameraAccepted = false;

const warningsOff = 'notShowScoreTip';

/** Asks over the scanner; resolves with whether the second button was tapped. */
export const ask = async (text: string, first: string, second: string) =>
  (await iasPlugin.confirm(text, { title: '提示', buttons: [first, second], cancelable: false })) === 2;

/** Tells something over the scanner that has to be read. */
export const tell = (text: string, button = '知道了', title = '提示') => iasPlugin.confirm(text, { title, buttons: [button], cancelable: false });

const itemsOf = (cards: ScannedCard[]) =>
  cards.flatMap(({ exam }) => exam.exercises).flatMap(({ items }) => items).map(({ exerciseItemID }) => exerciseItemID).filter(Boolean);

const holdsAll = (cards: ScannedCard[], itemIDs: ID[]) => new Set(itemsOf(cards).map(String)).size === itemIDs.length;

/** The phone's reader of answer cards: it shows one after the other, and its user takes those that fit. */
export function createScanner(use: ScannerUse) {
  /** Every picture that the scanner has made. */
  const files = new Set<string>();
  const itemIDs = new Map<string, ID[]>();
  const passedCards = new Set<string>();
  const passedPapers = new Set<string>();
  let lastFailure = '未录入答案';
  let isOver = false;

  /** Turns a card down; `reason` is what is said when nothing else was scanned. */
  const refuse = (text: string, reason = text) => {
    lastFailure = reason;
    return iasPlugin.refuse(text);
  };
  const showStatus = () => iasPlugin.setStatusLine(use.status());

  /** Takes no more cards, and removes their pictures but for those that somebody else takes care of. */
  function end(others: string[] = []) {
    if (isOver) return;
    isOver = true;
    for (const path of others) files.delete(path);
    void removeFiles(files);
  }

  /** Resolves with whether the card can be held; its pictures are safe from later ones then. */
  async function secure(card: ScannedCard) {
    await keepFiles(card, files);
    if (isOver) void removeFiles(filesOf(card));
    return !isOver;
  }

  /** Cards that would be lost are worth a question. */
  async function mayLeave() {
    if (isOver) return;
    const question = use.risk();
    if (question && await ask(question, '退出', '取消')) return;
    use.leave();
    end();
    // The screen below has changed by then.
    await wait(100);
    await iasPlugin.close();
  }

  /** Somebody was asked about a card and turns away: without an answer the scanner would wait for ever. */
  async function turnAway() {
    await mayLeave();
    if (!isOver) await iasPlugin.accept('');
    return false;
  }

  async function loadItemIDs(paperID: ID) {
    const known = itemIDs.get(String(paperID)) ?? await use.getItemIDs(paperID).catch(() => undefined);
    if (known) itemIDs.set(String(paperID), known);
    return known;
  }

  /** Whether the card has the paper's own items. A paper that was changed since it was printed is the user's decision. */
  async function hasItsItems(card: ScannedCard, items?: ID[]) {
    const { eid, cardnum, pageCount } = card.cardInfo;
    // The number alone counts, whatever the paper.
    if (!items || passedCards.has(String(cardnum)) || passedPapers.has(String(eid))) return true;
    passedCards.add(String(cardnum));
    if (itemsOf([card]).every((item) => items.some((known) => String(known) === String(item)))) {
      return Number(pageCount) !== 1 || isWhole([card], items);
    }
    lastFailure = mismatch;
    if (!await ask(mismatchQuestion, '退出', '继续')) return turnAway();
    passedPapers.add(String(eid));
    await iasPlugin.refuse(mismatch);
    return true;
  }

  /** Whether the cards hold every item of the paper, or the user does without the others. */
  async function isWhole(cards: ScannedCard[], items: ID[]) {
    if (!holdsAll(cards, items) && !await ask(mismatchQuestion, '退出', '继续')) return turnAway();
    passedPapers.add(String(cards[0]!.cardInfo.eid));
    return true;
  }

  /** Checks a paper when its last card has come; `held` are the earlier ones. */
  async function completes(card: ScannedCard, held: ScannedCard[], items?: ID[]) {
    const { eid, pageCount } = card.cardInfo;
    const cards = [...held, card];
    const isLast = cards.length === Number(pageCount) && cards.length > 1;
    return !isLast || !items || passedPapers.has(String(eid)) || isWhole(cards, items);
  }

  /** Reads the handwritten scores and tells of those that are none. False when the user turns away. */
  async function takeScores(card: ScannedCard) {
    const { cardInfo, pixel, exam } = card;
    if (Number(cardInfo.grade) === 1 && pixel <= enoughPixels) {
      if (!isWeakCameraAccepted && !await ask(weakCameraQuestion, '取消', '继续')) return turnAway();
      isWeakCameraAccepted = true;
      return true;
    }
    const found = readScores(exam.exercises, use.scoredBy);
    if (found.tooHigh.length) card.numberFeedback = true;
    const warning = scoreWarning(found);
    if (warning && !localStorage.get(warningsOff) && !await ask(warning, '不再提醒', '知道了')) localStorage.set(warningsOff, 1);
    return true;
  }

  async function take(card: ScannedCard) {
    for (const path of filesOf(card)) files.add(path);
    await use.take(card, await loadItemIDs(card.cardInfo.eid));
  }

  async function finish() {
    if (!use.hasCards()) return usePrompt().showTip(`${lastFailure},无法提交!`);
    use.review();
    await wait(100);
    await iasPlugin.close();
  }

  async function pause() {
    if (use.hasCards()) await finish();
    if (await usePrompt().confirm({ title: '提示', body: '已暂停扫卷,是否继续？', ok: '继续' })) await open();
  }

  /** One card at a time: each may come with a question. */
  let cardWork = Promise.resolve();

  function follow(event: ScannerEvent) {
    // It may still be open after a sign-out, over whatever the page shows.
    if (isOver) return void iasPlugin.close();
    if (event.type === 1) cardWork = cardWork.then(() => (isOver ? undefined : take(event.card))).catch((error) => {
      console.error(error);
      return iasPlugin.refuse('识别失败，请重新扫描');
    });
    else void [mayLeave, finish, pause][event.action - 1]!();
  }

  /** Opens the scanner, also for more cards; resolves when it covers the page. */
  async function open() {
    iasPlugin.startScan(use.session, follow, () => isOver || usePrompt().showTip('扫描失败，请检查是否允许使用相机'));
    await wait(400);
    // It may be closed again by then.
    await showStatus().catch(() => {});
  }

  return { files, open, end, secure, refuse, showStatus, hasItsItems, completes, takeScores, isOver: () => isOver };
}
