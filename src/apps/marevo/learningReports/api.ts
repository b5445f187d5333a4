import {
  dataOf,
  flag,
  id,
  listOf,
  maybe,
  maybeId,
  maybeNumber,
  number,
  shape,
  text,
  type Clean,
  type ID,
} from '@/core/requests';
import { testRecord } from '@/features/school/studyTrack/api';
import type { Classroom } from '@/kits/pupil';

export const reportList = shape({
  list: listOf(
    shape({
      _id: id,
      /** Start of the period that the report covers, as a timestamp. */
      begin: number,
      end: number,
      /** The time when the report was generated. */
      create: number,
      reportType: maybeId,
      parentIsRead: flag,
      /** The id used to mark the report as read by the parent. */
      parentMongoID: maybeId,
    }),
  ),
});
export type ReportRow = Clean<typeof reportList>['list'][number];

export const getReports = async ({ request }: Classroom, subjectID: ID) =>
  dataOf(reportList, await request.jsonp('study/getStudentReportList', { subjectID })).list;

/** Time spent on homework, class tests and exams, in seconds. */
const studyTime = shape({ homework: number, scanExam: number, examination: number });
export type StudyTime = Clean<typeof studyTime>;

export const studyReport = maybe(
  shape({
    subjectID: maybeId,
    subjectName: text,
    /** The child's classroom uid. */
    userID: maybeId,
    begin: number,
    end: number,
    reportType: maybeId,
    studyTimeTotal: studyTime,
    /** The study time of the previous period. */
    lastStudyTimeTotal: studyTime,
    /** Participation points that the child earned during lessons, for each class. */
    teachSituation: listOf(
      shape({
        className: text,
        info: shape({
          explorationScore: number,
          interactionScore: number,
          rank: maybeNumber,
          riseScore: maybeNumber,
          joinTeaching: number,
        }),
      }),
    ),
    /** The child's scored homework, tests and exams, for each class. */
    scoreTrend: listOf(shape({ className: text, list: listOf(testRecord) })),
    tagSituation: listOf(shape({ tagID: id, name: text, avgScoreRate: number })),
    answerSituation: shape({
      answers: listOf(shape({ isRight: flag, num: number })),
      /** Answer counts by difficulty; `diff` runs from 1 to 10. */
      exerDiff: listOf(shape({ diff: number, num: number })),
      exerTypes: listOf(shape({ type: number, typeName: text, num: number })),
    }),
  }),
);
export type StudyReport = NonNullable<Clean<typeof studyReport>>;

export interface WantedReport {
  _id?: ID;
  subjectID?: ID;
  reportType?: ID;
  begin?: ID;
  end?: ID;
}

/** Loads one report, either by its id or by subject, type and period. */
export const getReport = async ({ request }: Classroom, wanted: WantedReport) =>
  dataOf(studyReport, await request.jsonp('study/getStudentReportInfo', { ...wanted }));
