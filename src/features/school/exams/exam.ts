import { dataOf, flag, id, listOf, maybe, maybeId, maybeNumber, maybeText, number, shape, text, type Clean, type ID } from '@/core/requests';
import type { Classroom } from '@/kits/pupil';

const releases = listOf(shape({ userTypeID: number, status: maybeNumber, comprehensiveStatus: maybeNumber }));

export const examInfo = maybe(shape({
  /** 1 in preparation, 3 all results are available. */
  status: number,
  title: text,
  /** Display name of the exam type; `grade` is a display name too. */
  type: text,
  grade: text,
  begin: maybeNumber,
  realStart: maybeNumber,
  realEnd: maybeNumber,
}));

export const examSubjects = shape({
  recordList: listOf(shape({
    /** Id of this subject's exam, which requests call `examinationRecordID`. */
    id,
    subject: text,
    title: text,
    quesNumber: number,
    score: number,
    /** True if answered on the phone, false if on a printed sheet. */
    isOnline: flag,
    /** 0 not begun, 1 running, 2 over. */
    submitStatus: number,
    /** 0 not handed in, 1 handed in, 4 handed in and still being stored. */
    answerExamStatus: maybeNumber,
    /** 0 normal, 1 absent, 2 cheated. */
    stuSubmitStatus: number,
    /** 0: still being marked. */
    correctStatus: number,
    aeid: maybeId,
    examID: maybeId,
    myScore: maybeNumber,
    myScoreGrade: maybeText,
    /** Undefined until the platform has an answer sheet from the pupil. */
    self: maybeNumber,
    classRanking: maybeText,
    schoolRanking: maybeText,
    /** User types that may see the scores. The platform sends either an array or an object with the types as keys. */
    publicUserTypeMap: (value: unknown) => (Array.isArray(value) ? value : Object.keys(Object(value))).map(Number),
    publicUserTypeObject: releases,
  })),
});

export type ExamSubject = Clean<typeof examSubjects>['recordList'][number];
export type ExamInfo = NonNullable<Clean<typeof examInfo>>;

export const isPreparing = (exam?: ExamInfo) => exam?.status === 1;

export const markedScores = shape({ list: listOf(shape({ examinationRecordID: id, correctStatus: number, score: maybeNumber })) });

export const examTotals = shape({
  list: listOf(shape({
    examinationRecordID: number,
    publicUserTypeObject: releases,
    myScore: maybeNumber,
    scoreGrade: maybeText,
    scoreComprehensive: maybeNumber,
    scoreComprehensiveGrade: maybeText,
  })),
});

export type ExamTotals = Clean<typeof examTotals>['list'];

type Asking = Pick<Classroom, 'request'>;
interface Wanted { uid?: ID; examinationID?: ID }

export const getExam = async ({ request }: Asking, wanted: Wanted) =>
  dataOf(examInfo, await request.jsonp('exam/getExaminationInfo', { _host: 'TMS_HOST', access: 1, ...wanted }));

export const getSubjects = async ({ request }: Asking, wanted: Wanted): Promise<ExamSubject[]> =>
  dataOf(examSubjects, await request.jsonp('exam/getExaminationRecordList', { _host: 'TMS_HOST', access: 1, ...wanted })).recordList;

export const examinees = shape({ classList: listOf(shape({ title: text, total: number })) });

/** The classes that sit the exam, with the number of pupils in each. */
export const getExaminees = async ({ request }: Asking, wanted: Wanted) =>
  dataOf(examinees, await request.jsonp('exam/getExamineeClassList', { _host: 'TMS_HOST', access: 1, ...wanted })).classList;

/** Loads the exam's subjects, and merges in the scores of those already marked from a second request. */
export async function getExamSubjects({ request }: Asking, wanted: Wanted): Promise<ExamSubject[]> {
  const subjects = await getSubjects({ request }, wanted);
  if (!subjects.length) return [];
  const { list } = dataOf(markedScores, await request.jsonp('exam/studentExaminationSubmitViewAuth', {
    _host: 'TMS_HOST', examinationRecordID: subjects.map((subject) => `${subject.id},`).join(''),
  }));
  return subjects.map((subject) => {
    const marked = list.find(({ examinationRecordID }) => String(examinationRecordID) === String(subject.id));
    return marked?.correctStatus ? { ...subject, correctStatus: marked.correctStatus, myScore: marked.score } : subject;
  });
}

/** Loads the totals over all subjects. The platform rejects the request until they are published. */
export async function getExamTotals({ request }: Asking, wanted: Wanted): Promise<ExamTotals> {
  await request.jsonp('evaluate/getStudentSubjectScoreList', { _host: 'CP_HOST', access: 1, ...wanted });
  return dataOf(examTotals, await request.jsonp('evaluate/getCompareReport', { _host: 'CP_HOST', access: 1, ...wanted, isParent: 1 })).list;
}

export const answerStatus = shape({ aeStatus: number });

/** Checks whether the server has finished storing the handed-in answers, so that they can be viewed. */
export const areAnswersStored = async ({ request }: Asking, aeid?: ID) =>
  dataOf(answerStatus, await request.jsonp('answerExam/getAeStatus', { _host: 'CB_HOST', aeid })).aeStatus === 1;
