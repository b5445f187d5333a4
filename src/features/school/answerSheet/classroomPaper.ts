import { appConf } from '@/core/config/appConf';
import { dataOf, flag, maybe, maybeId, RequestFailure, sameId, shape, type Clean } from '@/core/requests';
import { withTimeout } from '@/core/wait';
import { AnswerSceneCode, exercisesByID, type ExamSubmission } from '@/kits/questions/answering/submission';
import type { RemoteChanges, SheetPlatform, Work } from '@/kits/questions/answering/sheetSync';
import type { LoadedSheet, Outcome, SheetParams } from './loadSheet';
import { openedTestOf } from './openedTest';
import { isHandedIn, isStored, validID } from './recordState';
import { getSavedAnswers, questionsWith } from './savedAnswers';
import { submitAnswers } from './submitHosts';

const alreadyHandedIn = 72;
const longestLook = 10_000;

export const receiptRecord = shape({
  aeid: maybeId,
  answerExam: maybe(shape({ id: maybeId })),
  /**
   * `openAnswerType` is true if the reference answers stay hidden until the teacher
   * releases them. `classOpenAnswerStatus` is true once they are released.
   */
  openAnswerType: flag,
  classOpenAnswerStatus: flag,
});

/** The reply to a hand-in. Null if the paper is known to be handed in but there is no reply, e.g. because it was lost. */
type Receipt = Clean<typeof receiptRecord> | null;

const isOutOfReach = (error: unknown) => error instanceof RequestFailure && error.kind === 'transport';
export const isRefusedAsSecond = (error: unknown) =>
  error instanceof RequestFailure && error.status === alreadyHandedIn;

/** Creates the `SheetPlatform` that saves and hands in a homework, class test or school exam on the classroom platform. */
export function classroomPaper(sheet: LoadedSheet, params: SheetParams): SheetPlatform<Receipt, Outcome> {
  const { classroom, scene, examID, aeid, questions, wasHandedIn } = sheet;
  const recordIn = (receipt: Receipt) => validID(receipt?.aeid) ?? validID(receipt?.answerExam?.id) ?? aeid;
  const test = scene === AnswerSceneCode.classTest ? openedTestOf({ aeid, examID }) : undefined;

  /**
   * The `submit` timestamps of the saves that this answer sheet has loaded or sent. A
   * save with any other timestamp comes from another device.
   */
  const seen = new Set([sheet.savedAt]);

  function submission(save: 0 | 1, { answers, used }: Work): ExamSubmission {
    const submit = Date.now();
    seen.add(submit);
    return {
      app: appConf.appKey,
      exam: { examID, answerExamID: Number(aeid), submit, exercises: exercisesByID(questions, answers) },
      save,
      examinationRecordID: params.examinationRecordID,
      used,
      sceneID: scene,
      ...(save && {
        scanExamID: sameId(test?.examID, examID) ? test?.scanid : undefined,
        method: params.method,
        assignmentItemID: params.type === 'correct' ? undefined : params.itemid,
      }),
    };
  }

  const asText = async (answers: ExamSubmission) => JSON.stringify({ ...answers, ssk: await classroom.session() });

  /** True if an earlier post has arrived, or may have arrived although its reply was lost. */
  let mayHaveArrived = false;

  async function loadChanges(): Promise<RemoteChanges<Receipt>> {
    const perhaps = withTimeout(longestLook, getSavedAnswers(classroom, aeid)).catch(() => null);
    if (!wasHandedIn && (await isHandedIn({ classroom, params, test }, aeid, mayHaveArrived)))
      return { handedIn: null };
    const saved = await perhaps;
    if (!saved?.exam) return { isUnchecked: saved === null };
    return seen.has(Number(saved.exam.submit)) ? {} : { questions: questionsWith(questions, saved).entries() };
  }

  return {
    // When an exam is handed in, ignore a failed or slow check so that it can't block the hand-in.
    // That is safe, because the platform rejects a second hand-in.
    loadChanges: (_isChanged, isHandIn) =>
      isHandIn && scene === AnswerSceneCode.exam
        ? withTimeout(longestLook, loadChanges()).then(
            (news) => ({ ...news, isUnchecked: false }),
            () => ({}),
          )
        : loadChanges(),
    save: async (work) =>
      classroom.request.post('submitExam/saveAnswer', {
        _host: 'BARE_HOST',
        data: { content: await asText(submission(0, work)), aeid },
      }),
    async post(work) {
      try {
        const reply = await submitAnswers(classroom, scene, await asText(submission(1, work)));
        mayHaveArrived = true;
        return dataOf(receiptRecord, reply);
      } catch (error) {
        if (mayHaveArrived && isRefusedAsSecond(error) && (await isStored(classroom, aeid))) return null;
        mayHaveArrived ||= isOutOfReach(error);
        throw error;
      }
    },
    isStored: (receipt) => isStored(classroom, recordIn(receipt)),
    outcome: (receipt) => ({
      aeid: recordIn(receipt),
      isWithheld: receipt ? receipt.openAnswerType && !receipt.classOpenAnswerStatus : undefined,
    }),
  };
}
