import {
  dataOf,
  flag,
  id,
  listOf,
  maybeId,
  maybeNumber,
  nonzeroId,
  number,
  shape,
  text,
  type Clean,
  type ID,
} from '@/core/requests';
import { resultOfScores, type ClassResult } from '@/features/school/classReports/classResult';
import { readMemberAnswers } from '@/features/school/classReports/memberAnswers';
import type { QuestionRate } from '@/features/school/classReports/QuestionRates.vue';
import { getClassroom } from '@/kits/pupil';

const ask = async (route: string, params: Record<string, unknown>) =>
  (await getClassroom()).request.jsonp(route, { _host: 'CP_HOST', ...params });

export const testRecords = shape({
  subject: listOf(shape({ id, name: text })),
  list: listOf(
    shape({
      id: maybeId,
      scanExamID: maybeId,
      aeid: maybeId,
      examID: maybeId,
      /** The test's name, as HTML. */
      name: text,
      /** Marking status: 0 nothing to mark, 1 to be marked, 2 marked. */
      correctStatus: number,
      testDate: maybeNumber,
      /** Kind of test: 0 a practice, 1 an assigned test, which has a deadline. */
      type: number,
      endDate: maybeNumber,
      /** True once the deadline (`endDate`) has passed. */
      endStatus: flag,
      submitNum: number,
      totalNum: number,
      scoreRate: maybeNumber,
    }),
  ),
});
export type TestRecord = Clean<typeof testRecords>['list'][number];

export interface RecordQuery {
  classID: ID;
  subjectID?: ID;
  typeID: number;
  /** Set to 1 to also get the subjects that have tests. */
  subjectInit: 0 | 1;
  start: number;
  len: number;
  begin?: number;
  end?: number;
}

/** Returns a class's tests that were taken on scanned sheets. */
export const getTestRecords = async (query: RecordQuery) =>
  dataOf(testRecords, await ask('scanExam/list', { ...query }));

export const testID = ({ scanExamID, aeid }: TestRecord) => scanExamID ?? aeid;

export const deleteTest = (record: TestRecord) => ask('scanExam/del', { scanExamID: testID(record) });

export const testDays = shape({ situation: listOf(shape({ date: number })) });

/** Returns the dates of a class's tests within a period. */
export const getTestTimes = async (classId: ID | undefined, starttime: number, endtime: number) =>
  dataOf(testDays, await ask('scanExam/situation', { classId, starttime, endtime })).situation.map(({ date }) => date);

export const testSituation = shape({
  situation: listOf(
    shape({ uid: id, uname: text, number: text, aeid: nonzeroId, score: maybeNumber, scoreRate: maybeNumber }),
  ),
  examTotal: number,
  scoreAvg: number,
});

/** Ids of a class test: `examId` is the paper, `itemId` the test itself (`scanExamID`). */
export interface ClassTest {
  classId?: ID;
  examId?: ID;
  itemId?: ID;
}

export async function getSituation({ classId, examId }: ClassTest): Promise<ClassResult> {
  const { situation, examTotal, scoreAvg } = dataOf(
    testSituation,
    await ask('scanExam/examSituation', { classId, examId }),
  );
  return resultOfScores(situation, examTotal, scoreAvg);
}

export const testRates = shape({ situation: listOf(shape({ number, exerciseid: id, rate: number, exerNo: text })) });

/** Returns each question's score rate, and the paper's exercise ids in order. */
export async function getRates({ classId, examId }: ClassTest) {
  const { situation } = dataOf(testRates, await ask('scanExam/ExerciseRateSituation', { classId, examId }));
  const sorted = [...situation].sort((one, other) => one.number - other.number);
  return {
    exerciseIds: sorted.map(({ exerciseid }) => exerciseid),
    rates: sorted.map(
      ({ number: place, exerNo, rate }, position): QuestionRate => ({ position, label: exerNo || String(place), rate }),
    ),
  };
}

export async function getAnswers({ classId, itemId }: ClassTest, exerciseId?: ID) {
  const { request } = await getClassroom();
  const { data } = await request.jsonp('job/exerciseDetail', { classId, exerciseId, scanExamId: itemId });
  const { exercise } = (data ?? {}) as { exercise?: unknown };
  return exercise ? readMemberAnswers(exercise) : undefined;
}
