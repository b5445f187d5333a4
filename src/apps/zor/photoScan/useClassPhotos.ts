import { loadOnce } from '@/core/loadOnce';
import { useNavigation } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import type { ScannedCard } from '@/device/plugins/scannedCard';
import { usePhotoReader } from '@/features/school/photoSheet/usePhotoReader';
import { filesOf } from '@/features/school/sheetScan/cardFiles';
import { isOfPaper, keepAsked } from '@/features/school/sheetScan/sheetScan';
import { createClassCards } from '../teachers/classScan/classCards';
import { riskOf } from '../teachers/classScan/classScan';
import { classScan, prepare } from '../teachers/classScan/startClassScan';
import { findStudent, hasNumber } from '../teachers/classScan/students';
import type { ScanTarget } from '../teachers/classScan/target';
import { photoOptions } from './photoOptions';

/** Lets a teacher photograph a class's sheets one by one. Each is sent in the background. */
export function useClassPhotos(target: ScanTarget) {
  const { showTip, confirm } = usePrompt();
  const navigation = useNavigation();
  const cards = createClassCards({ ...target, isPhotographed: true });
  const reader = usePhotoReader({ ...photoOptions, take });
  const getReady = loadOnce(() => prepare(target));

  async function take(card: ScannedCard) {
    const ready = await getReady().catch(() => undefined);
    if (!ready) return reader.refuse('网络连接失败,请稍后再试!');
    if (reader.isOver()) return;
    const { students, paper } = ready;
    const { studentID } = card;
    if (paper && !isOfPaper(card, paper)) return reader.refuse('该试卷与作业不匹配，请重新拍摄。');
    if (!hasNumber(studentID)) return reader.refuse('答题卡没有填涂学号，无法提交试卷', '无此学号');
    const student = findStudent(students, studentID);
    if (!student) return reader.refuse(`本班级没有学号${studentID}的同学`, '无此学号');
    if (paper && !keepAsked(card, paper)) return reader.refuse('未找到作业中的题目,请重新拍摄!', '未找到作业中的题目');
    // Replace the paper id read from the card with the id of the homework's paper. They differ if the homework's paper is
    // a copy of the printed one. The platform expects this only of photos: cards from the scanner keep the printed paper's id.
    if (paper) card.cardInfo.eid = paper.id;
    await cards.keep(student, card);
    // If the phone couldn't move the card's files, they are still on the reader's clean-up list. Take them off, because the
    // upload needs them and then deletes them.
    for (const path of filesOf(card)) reader.files.delete(path);
    reader.say(`${student.name}${student.number},识别成功`);
  }

  /** Opens the screen that lists the cards and their upload status. */
  async function check() {
    if (reader.isBusy()) return;
    if (!cards.counts.cards) return showTip(`${reader.reason()},无法提交!`);
    classScan.value = { cards, more: () => navigation.back(), depth: 2 };
    await navigation.go('main.iasCorrectCheck');
  }

  async function leave() {
    const risk = riskOf(cards);
    if (risk && !(await confirm({ title: '提示', body: risk, ok: '退出', isDangerous: true }))) return;
    cards.clear();
    await navigation.back();
  }

  return { cards, view: reader.view, read: reader.read, takeNext: reader.takeNext, check, leave };
}
