import { dataOf, id, listOf, maybeId, number, sameId, shape, text, type ID } from '@/core/requests';
import { resultOfScores } from '@/features/school/classReports/classResult';
import { practiceResult } from '@/features/school/lessonReview/api';
import type { Operation } from '@/features/school/lessonReview/api';
import type { Classroom } from '@/kits/pupil';

export const saveReflection = ({ request }: Classroom, teachingID: ID, note: string) =>
  request.jsonp('review/submitNote', { _host: 'BV3_HOST', teachingID, note });

/** Returns a class's results in a practice during the lesson. */
export async function getClassPractice({ request }: Classroom, teachingID: ID, examID: ID) {
  const { total, result } = dataOf(
    practiceResult,
    await request.jsonp('classStat/examResult', { _host: 'BV3_HOST', teachingID, examID }),
  );
  return resultOfScores(result, total);
}

export const explorations = shape({
  explores: listOf(shape({ answerMode: maybeId, prepareItemID: id, exerciseID: id, answerCount: number })),
});

/** Loads how many students answered a question in the lesson, and whether they answered alone or in groups (`answerMode`). */
export async function getExploration({ request }: Classroom, teachingID: ID, prepareItemID: ID, exerciseID?: ID) {
  const { explores } = dataOf(
    explorations,
    await request.jsonp('review/reviewExplore', { _host: 'BV3_HOST', teachingID, 'prepareItemID[]': prepareItemID }),
  );
  return explores.find((one) => sameId(one.exerciseID, exerciseID));
}

export const scanTitles = shape({ list: listOf(shape({ exam: text, scanExamID: id })) });

/** Returns the titles of the class tests reviewed in the lesson, with one request per test. */
export const getTestTitles = ({ request }: Classroom, operations: Operation[]) =>
  Promise.all(
    operations.map(async ({ value, examID }) =>
      dataOf(scanTitles, await request.jsonp('scanExam/getTitle', { _host: 'TMS_HOST', scanExamIDs: value })).list.map(
        (one) => ({ ...one, examID }),
      ),
    ),
  ).then((lists) => lists.flat());
