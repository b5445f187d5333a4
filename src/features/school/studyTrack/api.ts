import {
  dataOf,
  listOf,
  maybeId,
  maybeNumber,
  maybeText,
  number,
  mapOf,
  shape,
  type Clean,
  type ID,
  type RequestOptions,
  type Shape,
} from '@/core/requests';
import type { Classroom } from '@/kits/pupil';
import { endOfTests, type Period } from './periods';

/** The pupil, class, subject and period that the study track shows. */
export interface TrackSelection {
  classroom: Classroom;
  classID: ID;
  subjectID: ID;
  period: Period;
}

export const testRecord = shape({
  date: number,
  title: maybeText,
  /** Source of the test: 1 homework, 2 in-class practice, 3 class test, 4 exam, 5 course task. */
  type: maybeNumber,
  scoreRate: maybeNumber,
  scoreRateAvg: maybeNumber,
  wrongTotal: number,
  /** Id of the child's answers; missing if the child did not take the test. */
  answerExamID: maybeId,
  examinationRecordID: maybeId,
  score: maybeNumber,
  studentTotal: maybeNumber,
});
export type TestRecord = Clean<typeof testRecord>;

export const testRecords = shape({ records: listOf(testRecord) });

export const homeworkCounts = shape({ submitIntime: number, submitOvertime: number, unSubmit: number });
export type HomeworkCounts = Clean<typeof homeworkCounts>;

export const inClassFigures = shape({
  scoreTotal: number,
  rank: number,
  interactionScore: number,
  explorationScore: number,
});
export type InClassInfo = Clean<typeof inClassFigures>;

/** The pupil's reward points in class and the class average, for each day. The keys are the timestamps of midnight. */
export const inClassDays = shape({ record: mapOf(shape({ myScore: maybeNumber, classScoreAvg: maybeNumber })) });
export type DayRecords = Clean<typeof inClassDays>['record'];

export function studyTrackApi(
  { classroom: { request, uid }, classID, subjectID, period }: TrackSelection,
  options?: RequestOptions,
) {
  const ask = async <C, W>(route: string, wanted: Shape<C, W>, end = Date.now()) =>
    dataOf(
      wanted,
      await request.jsonp(route, { _host: 'TRACE3_HOST', uid, classID, subjectID, begin: period.date, end }, options),
    );
  return {
    tests: async () => (await ask('stuExercise/getRecord', testRecords, endOfTests(period, Date.now()))).records,
    homework: () => ask('stuHomework/submitSituation', homeworkCounts),
    inClass: () => ask('stuInclass/situation', inClassFigures),
    inClassByDay: async () => (await ask('stuInclass/scoreByDay', inClassDays)).record,
  };
}
