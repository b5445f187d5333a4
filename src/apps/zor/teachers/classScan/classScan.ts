import { watch } from 'vue';
import { sameId, type ID } from '@/core/requests';
import { iasPlugin } from '@/device/plugins/iasPlugin';
import type { ScannedCard } from '@/device/plugins/scannedCard';
import { filesOf } from '@/features/school/sheetScan/cardFiles';
import { ask, createScanner, tell, type ScannerOptions } from '@/features/school/sheetScan/scanner';
import { isOfPaper, keepAsked, type ScannedPaper } from '@/features/school/sheetScan/sheetScan';
import { createClassCards, type ClassCards, type HeldCard } from './classCards';
import { hasDoubtfulMarks } from './doubts';
import { findStudent, hasNumber, type Students } from './students';
import type { ScanTarget } from './target';

export interface ClassScanOptions extends Pick<ScannerOptions, 'session' | 'getItemIDs' | 'review' | 'leave'> {
  target: ScanTarget;
  students: Students;
  /** The homework's paper. Absent for tests and exams. */
  paper?: ScannedPaper;
}

/** A card seen twice within this time (ms) is assumed to be still under the camera. */
const sameCardTime = 7000;
const glareHint = '日光灯较强时(尤其是夜间),扫描的答题卡容易反光而造成误识别,请将答题卡移到稳定光源的位置。';

/** Returns the warning to show on leaving while some cards are unsent, else undefined. */
export const riskOf = ({ counts }: Pick<ClassCards, 'counts'>) =>
  counts.sent < counts.cards ? '部分答题卡还没有提交完成，现在退出将会丢失数据，确定要退出吗？' : undefined;

/** Scans the cards of a whole class. Each is sent in the background while the next is scanned. */
export function createClassScan({ target, students, paper, leave, ...options }: ClassScanOptions) {
  const cards = createClassCards(target);
  let last: HeldCard | undefined;

  const scanner = createScanner({
    ...options,
    take,
    scoredBy: 'tScore',
    hasCards: () => cards.counts.cards > 0,
    status: () => `已扫 ${cards.counts.students} 个学生  上传 ${cards.counts.sent}/${cards.counts.cards} 张答题卡`,
    risk: () => riskOf(cards),
    leave() {
      cards.clear();
      leave();
    },
  });
  // Update the scanner's status line after each upload. Errors are ignored, because the scanner may be closed by then.
  const stopTelling = watch(
    () => cards.counts.sent,
    () => scanner.showStatus().catch(() => {}),
  );

  async function isWanted(card: ScannedCard) {
    if (target.recordID && !sameId(card.cardInfo.eid, target.examID)) {
      void tell(`扫描批改的不是${target.title || '试卷'}答题卡,请仔细检查答题卡`).then(() =>
        scanner.refuse('该答题卡与试卷不匹配'),
      );
      return false;
    }
    if (!paper || isOfPaper(card, paper)) return true;
    await scanner.refuse('该试卷与作业不匹配');
    return false;
  }

  async function ownerOf({ studentID }: ScannedCard) {
    const student = hasNumber(studentID) ? findStudent(students, studentID) : undefined;
    if (!student)
      await scanner.refuse(
        hasNumber(studentID) ? `本班级没有学号${studentID}的同学` : '答题卡没有填涂学号',
        '无此学号',
      );
    return student;
  }

  /** Resolves with true if a newly scanned card should replace `held`. Asks the teacher, unless the same card is still under the camera. */
  async function mayReplace(held: HeldCard, name: string, page: number) {
    if (last === held && Date.now() - held.date <= sameCardTime) {
      await iasPlugin.accept('', 1500);
      return false;
    }
    if (!(await ask(`${name}答题卡${page}已扫描,最新扫描的答题卡${page}是否要替换原有的答题卡${page}?`, '是', '否')))
      return true;
    await iasPlugin.accept(`${name},答题卡${page}识别成功`);
    return false;
  }

  async function take(card: ScannedCard, items?: ID[]) {
    if (!(await isWanted(card)) || !(await scanner.hasItsItems(card, items))) return;
    const student = await ownerOf(card);
    if (!student) return;
    if (paper && !keepAsked(card, paper)) return scanner.refuse('未找到作业中的题目');

    const name = `${student.number}${student.name}`;
    const { currentPage, eid } = card.cardInfo;
    const held = cards.find(student, card);
    if (
      held
        ? !(await mayReplace(held, name, currentPage))
        : !(await scanner.completes(card, cards.cardsOf(student, eid), items))
    )
      return;
    if (!(await scanner.takeScores(card)) || scanner.isOver()) return;
    if (card.isReflect && hasDoubtfulMarks(card)) await tell(glareHint, '知道了', '识别反光提示');

    last = await cards.keep(student, card);
    // If the phone couldn't move the card's files, they are still on the scanner's clean-up list. Take them off, because the
    // upload needs them and then deletes them.
    for (const path of filesOf(card)) scanner.files.delete(path);
    await scanner.showStatus();
    await iasPlugin.accept(`${name},答题卡${currentPage}识别成功`);
  }

  function end() {
    stopTelling();
    scanner.end();
  }

  return { cards, more: scanner.open, end };
}
