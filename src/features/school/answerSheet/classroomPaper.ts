import { appConf } from '@/core/config/appConf';
import { dataOf, flag, maybe, maybeId, RequestFailure, sameId, shape, type Clean } from '@/core/requests';
import { AnswerSceneCode, exercisesByID, type ExamSubmission } from '@/kits/questions/answering/submission';
import type { News, SheetPlatform, Work } from '@/kits/questions/answering/useSheet';
import { within } from '@/kits/questions/answering/within';
import { isHandedIn, type LoadedSheet, type Outcome, type SheetParams } from './loadSheet';
import { openedTest } from './openedTest';
import { getSavedAnswers, questionsWith } from './savedAnswers';
import { submitAnswers } from './submitHosts';

const alreadyHandedIn = 72;
const longestLook = 10_000;

export const receiptRecord = shape({
  aeid: maybeId,
  answerExam: maybe(shape({ id: maybeId })),
  /** The teacher releases the answers later, and has done so. */
  openAnswerType: flag,
  classOpenAnswerStatus: flag,
});

type Receipt = Clean<typeof receiptRecord>;

const isOutOfReach = (error: unknown) => error instanceof RequestFailure && error.kind === 'transport';
export const isRefusedAsSecond = (error: unknown) => error instanceof RequestFailure && error.status === alreadyHandedIn;

/** How a school's platform takes a paper: homework, a class test or a school exam. */
export function classroomPaper(sheet: LoadedSheet, params: SheetParams): SheetPlatform<Receipt, Outcome> {
  const { classroom, scene, examID, aeid, questions, wasHandedIn } = sheet;
  /** An id of 0 names none. */
  const recordIn = ({ aeid: own, answerExam }: Receipt) => [own, answerExam?.id].find((id) => Number(id) > 0) ?? aeid;

  function submission(save: 0 | 1, { answers, used }: Work): ExamSubmission {
    const test = openedTest.value;
    const isTest = scene === AnswerSceneCode.classTest;
    return {
      ssk: classroom.account.ssk,
      app: appConf.appKey,
      exam: { examID, answerExamID: Number(aeid), submit: Date.now(), exercises: exercisesByID(questions, answers) },
      save,
      examinationRecordID: params.examinationRecordID,
      used,
      sceneID: scene,
      ...(save && {
        scanExamID: isTest && sameId(test?.examID, examID) ? test?.scanid : undefined,
        method: params.method,
        assignmentItemID: params.type === 'correct' ? undefined : params.itemid,
      }),
    };
  }

  /** An earlier post may have arrived although its answer was lost. */
  let mayHaveArrived = false;

  async function look(): Promise<News<Receipt>> {
    const [isDone, saved] = await Promise.all([wasHandedIn ? false : isHandedIn(classroom, aeid), getSavedAnswers(classroom, aeid)]);
    if (isDone) return { handedIn: dataOf(receiptRecord, {}) };
    return saved?.exam ? { questions: questionsWith(questions, saved).entries() } : {};
  }

  return {
    // An exam is never handed in twice, and nothing may stand in its way.
    look: () => (scene === AnswerSceneCode.exam ? within(longestLook, look()).catch(() => ({})) : look()),
    save: (work) => classroom.request.post('submitExam/saveAnswer', {
      _host: 'BARE_HOST', data: { content: JSON.stringify(submission(0, work)), aeid },
    }),
    async post(work) {
      try {
        return dataOf(receiptRecord, await submitAnswers(classroom, scene, JSON.stringify(submission(1, work))));
      } catch (error) {
        if (mayHaveArrived && isRefusedAsSecond(error) && await isHandedIn(classroom, aeid)) return dataOf(receiptRecord, {});
        mayHaveArrived ||= isOutOfReach(error);
        throw error;
      }
    },
    isStored: (receipt) => isHandedIn(classroom, recordIn(receipt)),
    outcome: (receipt) => ({ aeid: recordIn(receipt), isWithheld: receipt.openAnswerType && !receipt.classOpenAnswerStatus }),
  };
}
