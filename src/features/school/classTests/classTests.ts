import {
  dataOf,
  flag,
  id,
  listOf,
  maybeId,
  maybeNumber,
  number,
  sameId,
  shape,
  text,
  type Clean,
  type ID,
} from '@/core/requests';
import type { Classroom } from '@/kits/pupil';
import { classTestsOptions } from './options';

/**
 * Kinds of class test: scanned from a printed sheet, assigned to be answered on the
 * phone, started by the pupil, or written with a smart pen.
 */
export const enum TestKind {
  scanned,
  online,
  self,
  pen,
}

export const testList = shape({
  subject: listOf(shape({ id, name: text })),
  list: listOf(
    shape({
      aeid: maybeId,
      /** The test's title, as HTML. */
      name: text,
      type: number,
      /** The pupil's progress: 0 not begun, 1 answers saved, 2 handed in. */
      answerStatus: number,
      openAnswerType: flag,
      openAnswerStatus: flag,
      examID: maybeId,
      scanid: maybeId,
      testDate: maybeNumber,
      createDate: maybeNumber,
      endDate: maybeNumber,
      /** State of the deadline: -1 there is none, 0 not reached yet, 1 passed. */
      isExpire: number,
      scoreRate: maybeNumber,
      teacher: text,
    }),
  ),
});

export type ClassTest = Clean<typeof testList>['list'][number];

export const testMarks = shape({ situation: listOf(shape({ date: number })) });

export interface TestQuery {
  subjectID?: ID;
  typeID: number;
  start: number;
  len: number;
  /** Start of the time range to list tests for, in ms; `end` is its end. */
  begin?: number;
  end?: number;
}

type Asking = Pick<Classroom, 'request'>;

/** Loads a page of the pupil's class tests, and the subjects that have tests. */
export const getClassTests = async ({ request }: Asking, query: TestQuery) =>
  dataOf(testList, await request.jsonp('stuScanExam/list', { _host: 'E_HOST', subjectInit: 1, ...query }));

/** Finds the test with this `aeid` among the latest 50 tests of each kind. */
export async function findClassTest(classroom: Asking, aeid?: ID) {
  // An `aeid` of 0 would match any test that the pupil hasn't begun.
  if (!Number(aeid)) return undefined;
  const pages = await Promise.all(
    classTestsOptions.chosen.kinds.map((_, typeID) => getClassTests(classroom, { typeID, start: 0, len: 50 })),
  );
  return pages.flatMap(({ list }) => list).find((test) => sameId(test.aeid, aeid));
}

export const deleteClassTest = ({ request }: Asking, aeid?: ID) =>
  request.jsonp('exam/deleteRecord', { _host: 'IAS_HOST', aeid });

/** Loads the timestamps of the tests in a time range, so that the calendar can mark their days. */
export const getTestTimes = async ({ request }: Asking, span: { starttime: number; endtime: number; type: number }) =>
  dataOf(testMarks, await request.jsonp(...classTestsOptions.chosen.times(span))).situation.map(({ date }) => date);

/** True if the result can't be opened until the teacher has published the answers. */
export const isWithheld = ({ openAnswerType, openAnswerStatus }: Partial<ClassTest>) =>
  openAnswerType && !openAnswerStatus && !classTestsOptions.chosen.opensUnpublished;
