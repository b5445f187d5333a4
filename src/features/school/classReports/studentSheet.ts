import { dataOf, shape, type ID } from '@/core/requests';
import { storedNextScreenData } from '@/core/storage';
import { answeredPaper, type AnsweredPaper } from '@/features/school/testResults/answeredPaper';
import { getClassroom } from '@/kits/pupil';
import type { Item, Question } from '@/kits/questions/question/question';
import { readQuestion } from '@/kits/questions/question/readQuestion';

export const studentSheet = shape({ detail: answeredPaper });

/** Loads the teacher's view of one student's handed-in paper. */
export async function getSheet(aeid: ID): Promise<AnsweredPaper | undefined> {
  const { request } = await getClassroom();
  return dataOf(studentSheet, await request.jsonp('exam/detailTopic', { aeid })).detail;
}

interface SheetQuestion {
  id: ID;
  /** Id of the student's answer; undefined if the question was not answered. */
  aqid?: ID;
  number: string;
}

/** The questions of the student's paper that the teacher is viewing, handed to `StudentAnswersScreen`. */
export const openedQuestions = storedNextScreenData<SheetQuestion[]>('sheetQuestions');

export async function getStudentAnswer({ id, aqid }: SheetQuestion): Promise<Question | undefined> {
  const { request } = await getClassroom();
  const { data } = await (aqid
    ? request.jsonp('exercise/detail', { _host: 'IAS_HOST', aqid })
    : request.jsonp('exercise/getExercise', { _host: 'IAS_HOST', eid: id }));
  return data ? readQuestion(data) : undefined;
}

/**
 * Sends the teacher's score and stores it on the item. If the server has meanwhile got a different score, for example
 * from a colleague, nothing is sent. The server's score is then stored on the item and returned.
 */
export async function scoreAgain(
  { answerID: aexid, scores }: Item,
  score: number,
  load: () => Promise<Item | undefined>,
) {
  const held = (await load())?.scores.teacher;
  if (held !== undefined && held !== scores.teacher && held !== score) {
    scores.teacher = held;
    return held;
  }
  await (await getClassroom()).request.post('exercise/teachAppraise', { _host: 'IAS_HOST', aexid, score });
  scores.teacher = score;
  return undefined;
}
