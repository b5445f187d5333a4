import { appConf } from '@/core/config/appConf';
import { dataOf, maybe, maybeId, sameId, shape, type ID, type ReplyEnvelope } from '@/core/requests';
import { withTimeout } from '@/core/wait';
import type { LoadedSheet, Outcome, SheetParams } from '@/features/school/answerSheet/loadSheet';
import {
  getRecordState,
  validID,
  type Occasion as RecordOccasion,
  type RecordState,
} from '@/features/school/answerSheet/recordState';
import { writeExercise, type QuestionAnswer } from '@/kits/questions/answering/answers';
import { joinTexts } from '@/kits/questions/answering/pieces';
import { AnswerSceneCode, type ExamSubmission } from '@/kits/questions/answering/submission';
import type { SheetPlatform, Work } from '@/kits/questions/answering/sheetSync';
import type { Question } from '@/kits/questions/question/question';

const longestLook = 10_000;

export const receipt = shape({ aeid: maybeId, answerExam: maybe(shape({ id: maybeId })) });

/** Returns the id of the answer record in which the server has stored the sent answers. */
export function recordIn(reply: ReplyEnvelope) {
  const { aeid, answerExam } = dataOf(receipt, reply);
  return validID(aeid) ?? validID(answerExam?.id);
}

export interface Occasion extends RecordOccasion {
  params: SheetParams;
}

/** Builds the data to send for one question. Items without an answer are included too, so that the server learns of a cleared answer. */
function write(question: Question, answer: QuestionAnswer) {
  const written = writeExercise(question, answer, joinTexts);
  const items = question.items.map(
    ({ id, type }) =>
      written?.items.find(({ exerciseItemID }) => sameId(exerciseItemID, id)) ?? { exerciseItemID: id, type },
  );
  return { exerciseID: question.id, type: question.type, items };
}

/** Returns the data to send for each question, in paper order. Unchanged questions are null, and trailing nulls are dropped. */
export function changedExercises(questions: Question[], { answers, isChanged }: Pick<Work, 'answers' | 'isChanged'>) {
  const entries = questions.map((question, index) => (isChanged(index) ? write(question, answers[index]!) : null));
  while (entries.length && !entries.at(-1)) entries.pop();
  return entries;
}

interface Paper extends Pick<LoadedSheet, 'examID' | 'aeid' | 'questions'> {
  /** State of the answer record when the paper was opened. */
  before?: RecordState;
  /**
   * Loads the server's current answers from the answer record `aeid`. Returns only
   * the answered questions whose index passes `isWanted`.
   */
  answeredIn: (aeid: ID, isWanted: Work['isChanged']) => Promise<(readonly [index: number, question: Question])[]>;
}

/** Returns the `SheetPlatform` for a paper. Saving and handing in use the same route and differ in the `save` flag. */
export function platformOf(
  occasion: Occasion,
  { examID, aeid, questions, before, answeredIn }: Paper,
): SheetPlatform<unknown, Outcome> {
  const {
    classroom: { request },
    params,
    test,
  } = occasion;
  const submission = (save: 0 | 1, work: Work): ExamSubmission => ({
    app: appConf.appKey,
    exam: { examID, answerExamID: aeid ?? null, submit: Date.now(), exercises: changedExercises(questions, work) },
    save,
    used: work.used,
    ...(params.type === 'correct'
      ? { sceneID: AnswerSceneCode.classTest, ...(test && { method: test.type, scanExamID: test.scanid }) }
      : { sceneID: AnswerSceneCode.homework, assignmentItemID: params.itemid }),
  });

  async function send(save: 0 | 1, work: Work): Promise<ID | null> {
    const data = JSON.stringify(submission(save, work));
    const reply = await (test
      ? request.post('stuScanExam/submitExam2', { _host: 'CP_HOST', data })
      : request.post('sjob/submitExam2', { data }));
    aeid = recordIn(reply) ?? aeid;
    if (test) test.aeid = aeid;
    return aeid ?? null;
  }

  return {
    async loadChanges(isChanged) {
      const now = await getRecordState(occasion);
      // If `before` failed to load, a hand-in that is listed while this record is still unfinished is an earlier one.
      if (sameId(now?.unfinished, aeid)) before ??= now;
      if (now?.isHandedIn && !(before?.isHandedIn && sameId(now.aeid, before.aeid)))
        return { handedIn: (aeid = now.aeid) ?? null };
      // If another phone has started an answer record, continue that record.
      aeid ??= now?.unfinished;
      if (aeid === undefined) return {};
      const questions = await withTimeout(longestLook, answeredIn(aeid, isChanged)).catch(() => undefined);
      return { questions, isUnchecked: !questions };
    },
    save: (work) => send(0, work),
    post: (work) => send(1, work),
    outcome: () => ({ aeid, isWithheld: false }),
  };
}
