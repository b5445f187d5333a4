import { computed, reactive } from 'vue';
import { useOutbox } from '@/core/outbox';
import { sameId, type ID } from '@/core/requests';
import { iasPlugin } from '@/device/plugins/iasPlugin';
import type { ScannedCard } from '@/device/plugins/scannedCard';
import { uniqueTime } from '@/device/uniqueTime';
import { ask, createScanner, tell, type ScannerUse } from '@/features/sheetScan/scanner';
import { isOfPaper, keepAsked, type ScannedPaper } from '@/features/sheetScan/sheetScan';
import { hasDoubtfulMarks } from './doubts';
import { stepsOf, type ScannedAnswers } from './sendCard';
import { findStudent, hasNumber, type Student, type Students } from './students';
import type { ScanTarget } from './target';

interface HeldCard {
  student: Student;
  card: ScannedCard;
  date: number;
  /** In the outbox; once it has left that, the platform has the card. */
  entryID?: string;
}

export interface ClassScanOptions extends Pick<ScannerUse, 'session' | 'getItemIDs' | 'review' | 'leave'> {
  target: ScanTarget;
  students: Students;
  /** The homework's paper; tests take any. */
  paper?: ScannedPaper;
}

/** A card that the scanner sees twice within this time still lies under it. */
const sameCardTime = 7000;
const glareHint = '日光灯较强时(尤其是夜间),扫描的答题卡容易反光而造成误识别,请将答题卡移到稳定光源的位置。';
const lossQuestion = '部分答题卡还没有提交完成，现在退出将会丢失数据，确定要退出吗？';

/** Scans the cards of a whole class. Each is sent in the background while the next is scanned. */
export function createClassScan({ target, students, paper, ...options }: ClassScanOptions) {
  const outbox = useOutbox();
  const channel = `classScan-${uniqueTime()}`;
  const waiting = outbox.follow<ScannedAnswers>(channel);
  const cards = reactive(new Map<string, HeldCard>());
  let last: HeldCard | undefined;

  const keyOf = ({ id }: Student, { cardInfo: { eid, cardnum } }: ScannedCard) => [id, eid, cardnum].join('-');
  const entryOf = ({ entryID }: HeldCard) => waiting.value.find(({ id }) => id === entryID);
  const isSent = (held: HeldCard) => held.entryID !== undefined && !entryOf(held);

  const paperIDOf = ({ student, card }: HeldCard) => `${student.id}-${card.cardInfo.eid}`;

  /** What each pupil has of a paper, by the pupils' numbers. */
  const results = computed(() => [...new Set([...cards.values()].map(paperIDOf))].map((id) => {
    const held = [...cards.values()].filter((one) => paperIDOf(one) === id);
    const steps = held.reduce((sum, { card }) => sum + stepsOf(card), 0);
    const done = held.reduce((sum, one) => sum + (isSent(one) ? stepsOf(one.card) : Object.keys(entryOf(one)?.steps ?? {}).length), 0);
    return {
      id,
      student: held[0]!.student,
      cardCount: held.length,
      waitingCount: held.filter((one) => !isSent(one)).length,
      failed: held.flatMap((one) => (entryOf(one)?.state === 'failed' ? one.entryID! : [])),
      progress: Math.floor(100 * done / steps),
    };
  }).sort((one, other) => Number(one.student.number) - Number(other.student.number)));
  const counts = computed(() => ({
    students: new Set([...cards.values()].map(({ student }) => String(student.id))).size,
    cards: cards.size,
    sent: [...cards.values()].filter(isSent).length,
  }));

  const scanner = createScanner({
    ...options,
    take,
    scoredBy: 'tScore',
    hasCards: () => cards.size > 0,
    status: () => `已扫 ${counts.value.students} 个学生  上传 ${counts.value.sent}/${counts.value.cards} 张答题卡`,
    risk: () => (counts.value.sent < cards.size ? lossQuestion : undefined),
    clear() {
      for (const { id } of [...waiting.value]) void outbox.discard(id);
      cards.clear();
    },
  });

  async function isWanted(card: ScannedCard) {
    if (target.recordID && !sameId(card.cardInfo.eid, target.examID)) {
      void tell(`扫描批改的不是${target.title || '试卷'}答题卡,请仔细检查答题卡`).then(() => scanner.refuse('该答题卡与试卷不匹配'));
      return false;
    }
    if (!paper || isOfPaper(card, paper)) return true;
    await scanner.refuse('该试卷与作业不匹配');
    return false;
  }

  async function ownerOf({ studentID }: ScannedCard) {
    const student = hasNumber(studentID) ? findStudent(students, studentID) : undefined;
    if (!student) await scanner.refuse(hasNumber(studentID) ? `本班级没有学号${studentID}的同学` : '答题卡没有填涂学号', '无此学号');
    return student;
  }

  /** Whether the card takes the place of the one that is held. */
  async function mayReplace(held: HeldCard, name: string, page: number) {
    if (last === held && Date.now() - held.date <= sameCardTime) {
      await iasPlugin.accept('');
      return false;
    }
    if (!await ask(`${name}答题卡${page}已扫描,最新扫描的答题卡${page}是否要替换原有的答题卡${page}?`, '是', '否')) return true;
    await iasPlugin.accept(`${name},答题卡${page}识别成功`);
    return false;
  }

  async function take(card: ScannedCard, items?: ID[]) {
    if (!await isWanted(card) || !await scanner.hasItsItems(card, items)) return;
    const student = await ownerOf(card);
    if (!student) return;
    if (paper && !keepAsked(card, paper)) return scanner.refuse('未找到作业中的题目');

    const key = keyOf(student, card);
    const name = `${student.number}${student.name}`;
    const { currentPage, eid } = card.cardInfo;
    const held = cards.get(key);
    if (held ? !await mayReplace(held, name, currentPage) : !await scanner.completes(card, paperOf(student, eid), items)) return;
    if (!await scanner.takeScores(card) || scanner.isOver()) return;
    if (card.isReflect && hasDoubtfulMarks(card)) await tell(glareHint, '知道了', '识别反光提示');

    await keep(key, { student, card, date: uniqueTime() });
    await scanner.showStatus();
    await iasPlugin.accept(`${name},答题卡${currentPage}识别成功`);
  }

  const paperOf = (student: Student, eid: ID) =>
    [...cards.values()].filter((one) => one.student.id === student.id && sameId(one.card.cardInfo.eid, eid)).map(({ card }) => card);

  async function keep(key: string, taken: HeldCard) {
    const replaced = cards.get(key);
    if (replaced?.entryID) await outbox.discard(replaced.entryID);
    cards.set(key, taken);
    last = cards.get(key)!;
    const { id } = await outbox.add<ScannedAnswers>('scannedCard', channel, { target, student: taken.student, card: taken.card, date: taken.date });
    last.entryID = id;
  }

  const retry = (entryIDs: string[]) => Promise.all(entryIDs.map((id) => outbox.retry(id)));

  return reactive({ target, results, counts, retry, open: scanner.open, end: scanner.end });
}

export type ClassScan = ReturnType<typeof createClassScan>;
