import { dataOf, flag, id, listOf, maybe, maybeId, maybeNumber, maybeText, number, shape, text, type Clean, type ID } from '@/core/requests';
import type { Classroom } from '@/kits/pupil';

const releases = listOf(shape({ userTypeID: number, status: maybeNumber, comprehensiveStatus: maybeNumber }));

export const examInfo = maybe(shape({
  /** 1 in preparation, 3 all results are there. */
  status: number,
  title: text,
  /** What kind of exam, and for which grade, in words. */
  type: text,
  grade: text,
  begin: maybeNumber,
  realStart: maybeNumber,
  realEnd: maybeNumber,
}));

export const examSubjects = shape({
  recordList: listOf(shape({
    /** The child's place in this subject's exam. */
    id,
    subject: text,
    title: text,
    quesNumber: number,
    score: number,
    /** Answered on the phone; otherwise on a sheet of paper. */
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
    /** Absent as long as there is no answer sheet of the pupil. */
    self: maybeNumber,
    classRanking: maybeText,
    schoolRanking: maybeText,
    /** Who may see the scores: a list of user types, or a record with them as names. */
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

/** The exam's subjects, with the scores that have been marked since. */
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

/** The totals of all subjects; the platform refuses while they are not published. */
export async function getExamTotals({ request }: Asking, wanted: Wanted): Promise<ExamTotals> {
  await request.jsonp('evaluate/getStudentSubjectScoreList', { _host: 'CP_HOST', access: 1, ...wanted });
  return dataOf(examTotals, await request.jsonp('evaluate/getCompareReport', { _host: 'CP_HOST', access: 1, ...wanted, isParent: 1 })).list;
}

export const answerStatus = shape({ aeStatus: number });

/** Whether the answers that were handed in can be read yet. */
export const areAnswersStored = async ({ request }: Asking, aeid?: ID) =>
  dataOf(answerStatus, await request.jsonp('answerExam/getAeStatus', { _host: 'CB_HOST', aeid })).aeStatus === 1;
