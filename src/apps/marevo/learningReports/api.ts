import { dataOf, flag, id, listOf, maybe, maybeId, maybeNumber, number, shape, text, type Clean, type ID } from '@/core/requests';
import { testRecord } from '@/features/school/studyTrack/api';
import type { Classroom } from '@/kits/pupil';

export const reportList = shape({
  list: listOf(shape({
    _id: id,
    /** The time that it is about. */
    begin: number,
    end: number,
    /** When it was made. */
    create: number,
    reportType: maybeId,
    parentIsRead: flag,
    /** What the parent's reading is noted under. */
    parentMongoID: maybeId,
  })),
});
export type ReportRow = Clean<typeof reportList>['list'][number];

export const getReports = async ({ request }: Classroom, subjectID: ID) =>
  dataOf(reportList, await request.jsonp('study/getStudentReportList', { subjectID })).list;

/** In seconds. */
const studyTime = shape({ homework: number, scanExam: number, examination: number });
export type StudyTime = Clean<typeof studyTime>;

export const studyReport = maybe(shape({
  subjectID: maybeId,
  subjectName: text,
  /** The child's uid at school. */
  userID: maybeId,
  begin: number,
  end: number,
  reportType: maybeId,
  studyTimeTotal: studyTime,
  /** The same for the time before. */
  lastStudyTimeTotal: studyTime,
  /** By class: points in lessons. */
  teachSituation: listOf(shape({
    className: text,
    info: shape({ explorationScore: number, interactionScore: number, rank: maybeNumber, riseScore: maybeNumber, joinTeaching: number }),
  })),
  /** By class: what was marked. */
  scoreTrend: listOf(shape({ className: text, list: listOf(testRecord) })),
  tagSituation: listOf(shape({ tagID: id, name: text, avgScoreRate: number })),
  answerSituation: shape({
    answers: listOf(shape({ isRight: flag, num: number })),
    /** From 1 to 10. */
    exerDiff: listOf(shape({ diff: number, num: number })),
    exerTypes: listOf(shape({ type: number, typeName: text, num: number })),
  }),
}));
export type StudyReport = NonNullable<Clean<typeof studyReport>>;

export interface WantedReport {
  _id?: ID;
  subjectID?: ID;
  reportType?: ID;
  begin?: ID;
  end?: ID;
}

/** One report: by its id, or another subject's of the same kind and time. */
export const getReport = async ({ request }: Classroom, wanted: WantedReport) =>
  dataOf(studyReport, await request.jsonp('study/getStudentReportInfo', { ...wanted }));
