import {
  dataOf,
  flag,
  id,
  listOf,
  maybe,
  maybeId,
  maybeNumber,
  maybeText,
  number,
  shape,
  text,
  type Clean,
  type ID,
} from '@/core/requests';
import type { Classroom } from '@/kits/pupil';

const releases = listOf(shape({ userTypeID: number, status: maybeNumber, comprehensiveStatus: maybeNumber }));

export const examInfo = maybe(
  shape({
    /** The exam's status: 1 means in preparation, 3 means that all results are available. */
    status: number,
    title: text,
    /** Display name of the exam type. */
    type: text,
    grade: text,
    begin: maybeNumber,
    realStart: maybeNumber,
    realEnd: maybeNumber,
  }),
);

export const examSubjects = shape({
  recordList: listOf(
    shape({
      /** Id of this subject within the exam. Requests call it `examinationRecordID`. */
      id,
      subject: text,
      title: text,
      quesNumber: number,
      score: number,
      /** True if answered on the phone, false if on a printed sheet. */
      isOnline: flag,
      /** Status of this subject's exam, for all pupils: 0 not begun, 1 running, 2 over. */
      submitStatus: number,
      /** Status of the pupil's answers: 0 not handed in, 1 handed in, 4 handed in but the server is still storing them. */
      answerExamStatus: maybeNumber,
      /** The pupil's attendance: 0 normal, 1 absent, 2 caught cheating. */
      stuSubmitStatus: number,
      /** Marking progress: 0 while the papers are still being marked, 1 when marking is finished. */
      correctStatus: number,
      aeid: maybeId,
      examID: maybeId,
      myScore: maybeNumber,
      myScoreGrade: maybeText,
      /** Used only as a flag: it is undefined until the platform has received the pupil's answer sheet. */
      self: maybeNumber,
      classRanking: maybeText,
      schoolRanking: maybeText,
      /** User types that may see the scores. The platform sends either an array or an object with the types as keys. */
      publicUserTypeMap: (value: unknown) => (Array.isArray(value) ? value : Object.keys(Object(value))).map(Number),
      publicUserTypeObject: releases,
    }),
  ),
});

export type ExamSubject = Clean<typeof examSubjects>['recordList'][number];
export type ExamInfo = NonNullable<Clean<typeof examInfo>>;

export const isPreparing = (exam?: ExamInfo) => exam?.status === 1;

export const markedScores = shape({
  list: listOf(shape({ examinationRecordID: id, correctStatus: number, score: maybeNumber })),
});

export const examTotals = shape({
  list: listOf(
    shape({
      examinationRecordID: number,
      publicUserTypeObject: releases,
      myScore: maybeNumber,
      scoreGrade: maybeText,
      scoreComprehensive: maybeNumber,
      scoreComprehensiveGrade: maybeText,
    }),
  ),
});

export type ExamTotals = Clean<typeof examTotals>['list'];

type Asking = Pick<Classroom, 'request'>;
interface Wanted {
  uid?: ID;
  examinationID?: ID;
}

export const getExam = async ({ request }: Asking, wanted: Wanted) =>
  dataOf(examInfo, await request.jsonp('exam/getExaminationInfo', { _host: 'TMS_HOST', access: 1, ...wanted }));

export const getSubjects = async ({ request }: Asking, wanted: Wanted): Promise<ExamSubject[]> =>
  dataOf(
    examSubjects,
    await request.jsonp('exam/getExaminationRecordList', { _host: 'TMS_HOST', access: 1, ...wanted }),
  ).recordList;

export const examClasses = shape({ classList: listOf(shape({ title: text, total: number })) });

/** Loads the classes that sit the exam, with the number of pupils in each. */
export const getExamClasses = async ({ request }: Asking, wanted: Wanted) =>
  dataOf(examClasses, await request.jsonp('exam/getExamineeClassList', { _host: 'TMS_HOST', access: 1, ...wanted }))
    .classList;

/** Loads the exam's subjects. A second request fetches the pupil's scores in the subjects that are already marked. */
export async function getSubjectsWithScores({ request }: Asking, wanted: Wanted): Promise<ExamSubject[]> {
  const subjects = await getSubjects({ request }, wanted);
  if (!subjects.length) return [];
  const { list } = dataOf(
    markedScores,
    await request.jsonp('exam/studentExaminationSubmitViewAuth', {
      _host: 'TMS_HOST',
      examinationRecordID: subjects.map((subject) => `${subject.id},`).join(''),
    }),
  );
  return subjects.map((subject) => {
    const marked = list.find(({ examinationRecordID }) => String(examinationRecordID) === String(subject.id));
    return marked?.correctStatus ? { ...subject, correctStatus: marked.correctStatus, myScore: marked.score } : subject;
  });
}

/** Loads the totals over all subjects. The platform rejects the request until they are published. */
export async function getExamTotals({ request }: Asking, wanted: Wanted): Promise<ExamTotals> {
  await request.jsonp('evaluate/getStudentSubjectScoreList', { _host: 'CP_HOST', access: 1, ...wanted });
  return dataOf(
    examTotals,
    await request.jsonp('evaluate/getCompareReport', { _host: 'CP_HOST', access: 1, ...wanted, isParent: 1 }),
  ).list;
}

export const answerStatus = shape({ aeStatus: number });

/** Checks whether the server has finished storing the handed-in answers, so that they can be viewed. */
export const areAnswersStored = async ({ request }: Asking, aeid?: ID) =>
  dataOf(answerStatus, await request.jsonp('answerExam/getAeStatus', { _host: 'CB_HOST', aeid })).aeStatus === 1;
