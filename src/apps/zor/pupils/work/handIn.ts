import { appConf } from '@/core/config/appConf';
import { dataOf, maybe, maybeId, RequestFailure, sameId, shape, type ID } from '@/core/requests';
import type { LoadedSheet, Outcome, SheetParams } from '@/features/answerSheet/loadSheet';
import type { OpenedTest } from '@/features/answerSheet/openedTest';
import { getClassTests } from '@/features/classTests/classTests';
import { getHomework } from '@/features/homework/detail';
import type { Classroom } from '@/kits/pupil';
import { startAnswer, writeExercise, type QuestionAnswer } from '@/kits/questions/answering/answers';
import { joinTexts } from '@/kits/questions/answering/pieces';
import { AnswerSceneCode, type ExamSubmission } from '@/kits/questions/answering/submission';
import type { SheetPlatform, Work } from '@/kits/questions/answering/useSheet';
import type { Question } from '@/kits/questions/question/question';

const receipt = shape({ aeid: maybeId, answerExam: maybe(shape({ id: maybeId })) });
/** What the platform has of the pupil's answers. */
export interface Standing {
  aeid?: ID;
  isHandedIn: boolean;
}

export interface Occasion {
  classroom: Classroom;
  params: SheetParams;
  /** The class test, where it is one. */
  test?: OpenedTest;
}

export const known = (id?: ID) => (Number(id) > 0 ? id : undefined);

/** Undefined where the platform cannot tell. */
export async function standingOf({ classroom, params, test }: Occasion): Promise<Standing | undefined> {
  if (test) {
    const { list } = await getClassTests(classroom, { typeID: Number(test.type), start: 0, len: 10 });
    const found = list.find(({ scanid }) => sameId(scanid, test.scanid));
    return found && { aeid: known(found.aeid), isHandedIn: found.answerStatus === 2 };
  }
  if (!params.assignmentId) return undefined;
  const item = (await getHomework(classroom, params.assignmentId))?.items.find(({ assignmentItemID }) => sameId(assignmentItemID, params.itemid));
  return item && { aeid: known(item.status ? item.aeid : item.doingAeid), isHandedIn: item.status };
}

/** Every item, also one whose answer was taken back. */
function write(question: Question, answer: QuestionAnswer) {
  const written = writeExercise(question, answer, joinTexts);
  const items = question.items.map(({ id, type }) =>
    written?.items.find(({ exerciseItemID }) => sameId(exerciseItemID, id)) ?? { exerciseItemID: id, type });
  return { exerciseID: question.id, type: question.type, items };
}

/** Each exercise at its place in the paper; what is as it was is null, and the list ends with the last change. */
export function changedExercises(questions: Question[], answers: QuestionAnswer[]) {
  const entries = questions.map((question, index) => {
    const now = write(question, answers[index]!);
    return JSON.stringify(now) === JSON.stringify(write(question, startAnswer(question))) ? null : now;
  });
  while (entries.length && !entries.at(-1)) entries.pop();
  return entries;
}

interface Earlier {
  before?: Standing;
  /** An earlier post may have arrived although its answer was lost. */
  mayHaveArrived?: boolean;
}

/** Saves and hands in, both by the same route. */
export function platformOf(
  occasion: Occasion, { examID, questions }: Pick<LoadedSheet, 'examID' | 'questions'>, { before, mayHaveArrived = false }: Earlier = {},
): SheetPlatform<unknown, Outcome> {
  const { classroom: { request }, params, test } = occasion;
  let aeid = known(params.aeid);

  const submission = (save: 0 | 1, { answers, used }: Work): ExamSubmission => ({
    app: appConf.appKey,
    exam: { examID, answerExamID: aeid ?? null, submit: Date.now(), exercises: changedExercises(questions, answers) },
    save, used,
    ...(params.type === 'correct'
      ? { sceneID: AnswerSceneCode.classTest, ...(test && { method: test.type, scanExamID: test.scanid }) }
      : { sceneID: AnswerSceneCode.homework, assignmentItemID: params.itemid }),
  });

  /** Resolves with the record that has the answers now. */
  async function send(save: 0 | 1, work: Work): Promise<ID | null> {
    const written = submission(save, work);
    if (mayHaveArrived) {
      const now = await standingOf(occasion);
      if (now?.isHandedIn && !(before?.isHandedIn && sameId(now.aeid, before.aeid))) return (aeid = now.aeid) ?? null;
      aeid ??= now?.isHandedIn ? undefined : now?.aeid;
      written.exam.answerExamID = aeid ?? null;
    }
    const data = JSON.stringify(written);
    try {
      const reply = await (test
        ? request.post('stuScanExam/submitExam2', { _host: 'CP_HOST', data })
        : request.post('sjob/submitExam2', { data }));
      const { aeid: own, answerExam } = dataOf(receipt, reply);
      aeid = known(own) ?? known(answerExam?.id) ?? aeid;
      if (test) test.aeid = aeid;
      mayHaveArrived = false;
      return aeid ?? null;
    } catch (error) {
      mayHaveArrived ||= error instanceof RequestFailure && error.kind === 'transport';
      throw error;
    }
  }

  return {
    save: (work) => send(0, work),
    post: (work) => send(1, work),
    outcome: () => ({ aeid, isWithheld: false }),
  };
}
