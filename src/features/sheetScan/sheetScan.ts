import { reactive } from 'vue';
import { usePrompt } from '@/core/prompt';
import { sameId, type ID } from '@/core/requests';
import { localStorage } from '@/core/storage';
import { wait } from '@/core/wait';
import { iasPlugin, type ScannerEvent, type ScanSession } from '@/device/plugins/iasPlugin';
import type { ScannedCard } from '@/device/plugins/scannedCard';
import { filesOf, removeFiles, uploaded } from './cardFiles';
import { readScores, scoreWarning } from './handwrittenScores';

/** The paper that is to be handed in. */
export interface ScannedPaper {
  id: ID;
  /** The paper that it was made from: cards printed for that one are good too. */
  sourceID?: ID;
  exerciseIDs: ID[];
}

export interface SheetScanOptions {
  session: ScanSession;
  paper: ScannedPaper;
  /** The items that a paper has now: it may have been changed since its cards were printed. */
  getItemIDs: (paperID: ID) => Promise<ID[]>;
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
const ask = async (text: string, first: string, second: string) =>
  (await iasPlugin.confirm(text, { title: '提示', buttons: [first, second], cancelable: false })) === 2;

const itemsOf = (cards: ScannedCard[]) =>
  cards.flatMap(({ exam }) => exam.exercises).flatMap(({ items }) => items).map(({ exerciseItemID }) => exerciseItemID).filter(Boolean);

const holdsAll = (cards: ScannedCard[], itemIDs: ID[]) => new Set(itemsOf(cards).map(String)).size === itemIDs.length;

/** Scans the answer cards of one child's paper: the scanner shows one after the other, and those that fit are kept. */
export function createSheetScan({ session, paper, getItemIDs, review, leave }: SheetScanOptions) {
  const scan = reactive({
    /** By the number of the card: a page scanned again takes the place of the earlier one. */
    cards: new Map<string, ScannedCard>(),
    /** When the last one was taken. */
    date: 0,
    /** The parent has confirmed the marks that were read. */
    isCorrected: false,
    /** Photos of cards with marks that were read wrongly. */
    misread: new Set<string>(),
  });
  /** Every picture that the scanner has made. */
  const files = new Set<string>();
  const itemIDs = new Map<string, ID[]>();
  const passedCards = new Set<string>();
  const passedPapers = new Set<string>();
  let lastFailure = '未录入答案';
  let isOver = false;

  const refuse = (text: string) => {
    lastFailure = text;
    return iasPlugin.refuse(text);
  };
  const showCount = () => iasPlugin.setStatusLine(`已扫 ${scan.cards.size} 张答题卡`);

  /** Forgets the cards, and removes their photos unless somebody else takes care of these. */
  function end({ keepsFiles = false } = {}) {
    if (isOver) return;
    isOver = true;
    scan.cards.clear();
    if (!keepsFiles) void removeFiles(files);
  }

  /** The parent wants to leave; cards that are held are worth a question. */
  async function mayLeave() {
    if (isOver) return;
    if (scan.cards.size && await ask('试卷还没有提交，现在退出将会丢失数据，确定要退出吗？', '退出', '取消')) return;
    leave();
    end();
    // The screen below has changed by then.
    await wait(100);
    await iasPlugin.close();
  }

  /** The parent was asked about a card and turns away: without an answer the scanner would wait for ever. */
  async function turnAway() {
    await mayLeave();
    if (!isOver) await iasPlugin.accept('');
    return false;
  }

  async function loadItemIDs(paperID: ID) {
    const known = itemIDs.get(String(paperID)) ?? await getItemIDs(paperID).catch(() => undefined);
    if (known) itemIDs.set(String(paperID), known);
    return known;
  }

  /** Whether the card belongs here. A paper that was changed since it was printed is the parent's decision. */
  async function fits(card: ScannedCard, items?: ID[]) {
    const { eid, cardnum, pageCount } = card.cardInfo;
    if (!sameId(eid, paper.id) && !sameId(eid, paper.sourceID)) {
      await refuse('该试卷与作业不匹配');
      return false;
    }
    // The number alone counts, whatever the paper.
    if (!items || passedCards.has(String(cardnum)) || passedPapers.has(String(eid))) return true;
    passedCards.add(String(cardnum));
    if (itemsOf([card]).every((item) => items.some((known) => sameId(known, item)))) {
      return Number(pageCount) !== 1 || isWhole([card], items);
    }
    lastFailure = mismatch;
    if (!await ask(mismatchQuestion, '退出', '继续')) return turnAway();
    passedPapers.add(String(eid));
    await iasPlugin.refuse(mismatch);
    return true;
  }

  /** Whether the cards hold every item of the paper, or the parent does without the others. */
  async function isWhole(cards: ScannedCard[], items: ID[]) {
    if (!holdsAll(cards, items) && !await ask(mismatchQuestion, '退出', '继续')) return turnAway();
    passedPapers.add(String(cards[0]!.cardInfo.eid));
    return true;
  }

  /** Reads the handwritten scores and tells of those that are none. False when the parent turns away. */
  async function takeScores({ cardInfo, pixel, exam }: ScannedCard) {
    if (Number(cardInfo.grade) === 1 && pixel <= enoughPixels) {
      if (!isWeakCameraAccepted && !await ask(weakCameraQuestion, '取消', '继续')) return turnAway();
      isWeakCameraAccepted = true;
      return true;
    }
    const warning = scoreWarning(readScores(exam.exercises));
    if (warning && !localStorage.get(warningsOff) && !await ask(warning, '不再提醒', '知道了')) localStorage.set(warningsOff, 1);
    return true;
  }

  /** The held cards among which the new one takes its place; absent when the parent keeps the earlier paper. */
  async function placeFor({ cardInfo: { eid } }: ScannedCard) {
    const [held] = scan.cards.values();
    if (!held || sameId(held.cardInfo.eid, eid)) return scan.cards;
    return await ask('所拍的不是同一份试卷，您想保存哪一份试卷？', '前一份', '后一份') ? new Map<string, ScannedCard>() : undefined;
  }

  async function take(card: ScannedCard) {
    for (const path of filesOf(card)) {
      files.add(path);
      // The scanner uses its file names again.
      uploaded.delete(path);
    }
    const { eid, cardnum, currentPage, pageCount } = card.cardInfo;
    const items = await loadItemIDs(eid);
    if (!await fits(card, items)) return;
    card.exam.exercises = card.exam.exercises.filter(({ exerciseID }) => paper.exerciseIDs.some((id) => sameId(id, exerciseID)));
    if (!card.exam.exercises.length) return void refuse('未找到作业中的题目');

    const place = await placeFor(card);
    if (!place) return void iasPlugin.accept('识别成功');
    const isNewPaper = place !== scan.cards;
    const cards = [...place.values(), card];
    const completes = !place.has(String(cardnum)) && cards.length === Number(pageCount) && cards.length > 1;
    if (completes && items && !passedPapers.has(String(eid)) && !await isWhole(cards, items)) return;
    if (!await takeScores(card) || isOver) return;

    if (isNewPaper) {
      scan.cards.clear();
      scan.isCorrected = false;
      scan.misread.clear();
    }
    scan.cards.set(String(cardnum), card);
    scan.date = Date.now();
    await showCount();
    await iasPlugin.accept(`答题卡${currentPage}识别成功`);
  }

  async function finish() {
    if (!scan.cards.size) return usePrompt().showTip(`${lastFailure},无法提交!`);
    review();
    await wait(100);
    await iasPlugin.close();
  }

  async function pause() {
    if (scan.cards.size) await finish();
    if (await usePrompt().confirm({ title: '提示', body: '已暂停扫卷,是否继续？', ok: '继续' })) open();
  }

  /** One card at a time: each may come with a question. */
  let cardWork = Promise.resolve();

  function follow(event: ScannerEvent) {
    if (isOver) return;
    if (event.type === 1) cardWork = cardWork.then(() => (isOver ? undefined : take(event.card))).catch(console.error);
    else void [mayLeave, finish, pause][event.action - 1]!();
  }

  /** Opens the scanner, also for more cards of the same paper. */
  function open() {
    iasPlugin.startScan(session, follow);
    // The scanner may be closed again by then.
    setTimeout(() => showCount().catch(() => {}), 400);
  }

  return Object.assign(scan, { files, open, end });
}

export type SheetScan = ReturnType<typeof createSheetScan>;

/** The held cards from the first page on. */
export const cardsInOrder = ({ cards }: Pick<SheetScan, 'cards'>) =>
  [...cards.values()].sort((one, other) => Number(one.cardInfo.currentPage) - Number(other.cardInfo.currentPage));
