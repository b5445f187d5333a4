import { dataOf, flag, id, listOf, maybeId, maybeNumber, number, sameId, shape, text, type Clean, type ID } from '@/core/requests';
import type { Classroom } from '@/kits/pupil';
import { classTestsOptions } from './options';

/** Taken in a lesson from a scanned sheet, given to be done on the phone, begun by the pupil, or written with a pen that records. */
export const enum TestKind { scanned, online, self, pen }

export const testList = shape({
  subject: listOf(shape({ id, name: text })),
  list: listOf(shape({
    aeid: maybeId,
    /** Markup. */
    name: text,
    type: number,
    /** 0 not begun, 1 answers saved, 2 handed in. */
    answerStatus: number,
    openAnswerType: flag,
    openAnswerStatus: flag,
    examID: maybeId,
    scanid: maybeId,
    testDate: maybeNumber,
    createDate: maybeNumber,
    endDate: maybeNumber,
    /** -1: it has no deadline. */
    isExpire: number,
    scoreRate: maybeNumber,
    teacher: text,
  })),
});

export type ClassTest = Clean<typeof testList>['list'][number];

export const testMarks = shape({ situation: listOf(shape({ date: number })) });

export interface TestQuery {
  subjectID?: ID;
  typeID: number;
  start: number;
  len: number;
  /** Only tests from one moment to another. */
  begin?: number;
  end?: number;
}

type Asking = Pick<Classroom, 'request'>;

/** A pupil's class tests, with the subjects that there are some in. */
export const getClassTests = async ({ request }: Asking, query: TestQuery) =>
  dataOf(testList, await request.jsonp('stuScanExam/list', { _host: 'E_HOST', subjectInit: 1, ...query }));

/** The one with this record, where it is among the latest of its kind. */
export async function findClassTest(classroom: Asking, aeid?: ID) {
  const pages = await Promise.all(classTestsOptions.chosen.kinds.map((_, typeID) => getClassTests(classroom, { typeID, start: 0, len: 50 })));
  return pages.flatMap(({ list }) => list).find((test) => sameId(test.aeid, aeid));
}

export const deleteClassTest = ({ request }: Asking, aeid?: ID) => request.jsonp('exam/deleteRecord', { _host: 'IAS_HOST', aeid });

/** When there were tests between two moments. */
export const getTestTimes = async ({ request }: Asking, span: { starttime: number; endtime: number; type: number }) =>
  dataOf(testMarks, await request.jsonp(...classTestsOptions.chosen.times(span))).situation.map(({ date }) => date);

/** Handed in, but the teacher keeps the answers back. */
export const isWithheld = ({ openAnswerType, openAnswerStatus }: ClassTest) => openAnswerType && !openAnswerStatus;
