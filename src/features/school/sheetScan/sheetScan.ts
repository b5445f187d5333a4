import { reactive } from 'vue';
import { sameId, type ID } from '@/core/requests';
import { iasPlugin } from '@/device/plugins/iasPlugin';
import type { ScannedCard } from '@/device/plugins/scannedCard';
import { ask, createScanner, type ScannerOptions } from './scanner';

/** The paper that is to be handed in. */
export interface ScannedPaper {
  id: ID;
  /** Id of the paper that this one was made from; cards printed for that paper are accepted too. */
  sourceID?: ID;
  exerciseIDs: ID[];
}

export interface SheetScanOptions extends Pick<ScannerOptions, 'session' | 'getItemIDs' | 'review' | 'leave'> {
  paper: ScannedPaper;
}

/** True if the card was printed for this paper or for its source paper. */
export const isOfPaper = ({ cardInfo: { eid } }: ScannedCard, paper: ScannedPaper) =>
  sameId(eid, paper.id) || sameId(eid, paper.sourceID);

/** Removes from the card the exercises that are not in the homework's paper. Returns false if none is left. */
export function keepAsked({ exam }: ScannedCard, { exerciseIDs }: ScannedPaper) {
  exam.exercises = exam.exercises.filter(({ exerciseID }) => exerciseIDs.some((id) => sameId(id, exerciseID)));
  return exam.exercises.length > 0;
}

/** Scans the answer cards of one child's paper. */
export function createSheetScan({ paper, leave, ...options }: SheetScanOptions) {
  const scan = reactive({
    /** The cards by card number. Scanning a page again replaces the earlier scan. */
    cards: new Map<string, ScannedCard>(),
    /** Time when the last card was accepted. */
    date: 0,
    /** True once the user has confirmed the recognised choices. */
    isCorrected: false,
    /** Photos of the cards on which choices were misread. */
    misread: new Set<string>(),
  });
  const scanner = createScanner({
    ...options,
    take,
    scoredBy: 'sScore',
    hasCards: () => scan.cards.size > 0,
    status: () => `已扫 ${scan.cards.size} 张答题卡`,
    risk: () => (scan.cards.size ? '试卷还没有提交，现在退出将会丢失数据，确定要退出吗？' : undefined),
    leave() {
      scan.cards.clear();
      leave();
    },
  });

  /**
   * Returns the map of cards that the new card should be added to. If the card is from a different paper than the earlier cards,
   * asks the user which paper to keep. Returns a new, empty map to keep the new paper, or undefined to keep the earlier one.
   */
  async function placeFor({ cardInfo: { eid } }: ScannedCard) {
    const [held] = scan.cards.values();
    if (!held || sameId(held.cardInfo.eid, eid)) return scan.cards;
    return (await ask('所拍的不是同一份试卷，您想保存哪一份试卷？', '前一份', '后一份'))
      ? new Map<string, ScannedCard>()
      : undefined;
  }

  async function take(card: ScannedCard, items?: ID[]) {
    if (!isOfPaper(card, paper)) return scanner.refuse('该试卷与作业不匹配');
    if (!(await scanner.hasItsItems(card, items))) return;
    if (!keepAsked(card, paper)) return scanner.refuse('未找到作业中的题目');

    const place = await placeFor(card);
    if (!place) return void iasPlugin.accept('识别成功');
    const isNewPaper = place !== scan.cards;
    const { cardnum, currentPage } = card.cardInfo;
    if (!place.has(String(cardnum)) && !(await scanner.completes(card, [...place.values()], items))) return;
    if (!(await scanner.takeScores(card)) || !(await scanner.secure(card))) return;

    if (isNewPaper) {
      scan.cards.clear();
      scan.isCorrected = false;
      scan.misread.clear();
    }
    scan.cards.set(String(cardnum), card);
    scan.date = Date.now();
    await scanner.showStatus();
    await iasPlugin.accept(`答题卡${currentPage}识别成功`);
  }

  const { files, open, end, isOver } = scanner;
  return Object.assign(scan, { files, open, end, isOver });
}

export type SheetScan = ReturnType<typeof createSheetScan>;

/** Returns the scanned cards sorted by page. */
export const cardsInOrder = ({ cards }: Pick<SheetScan, 'cards'>) =>
  [...cards.values()].sort((one, other) => Number(one.cardInfo.currentPage) - Number(other.cardInfo.currentPage));

/** Returns the title of the paper that the card belongs to. */
export const titleOf = (card?: ScannedCard) => card?.cardInfo.examTitle || '试卷';
