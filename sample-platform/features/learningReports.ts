/*
 * Lists a pupil's periodic study reports and computes the content of one when it is opened.
 * `recordsOf` gathers the submitted papers of the period, and `detailOf` derives study times,
 * knowledge points and answer statistics from them, adding class figures from `inClass` and
 * `testRecords`. A paper belongs to a period if it is due at or after `begin` and before `end`, so
 * adjacent periods never count it twice.
 */
import type { reportList, studyReport } from '@/apps/marevo/learningReports/api';
import { classroomRoute } from '../classroomRoute';
import { recordOf, Scene, type AnswerRecord } from '../school/answers';
import { classesOf } from '../school/classes';
import { pointsOf } from '../school/knowledge';
import { typeNames } from '../school/papers';
import { reportsOf, type StudyReport } from '../school/reports';
import type { School } from '../school/school';
import { subjects } from '../school/subjects';
import type { Reply, Routes } from '../types';
import { inClass, testRecords } from './studyTrack';

const fortnight = 2;

/** Returns the marked papers that a pupil handed in for a subject in a period, from all of the pupil's classes. */
const recordsOf = (school: School, { pupil, subject }: StudyReport, begin: number, end: number): AnswerRecord[] =>
  [...school.sittings.values()]
    .filter(
      ({ classID, paper, due, isWithheld, isUnmarked }) =>
        classesOf(pupil).some(({ id }) => id === classID) &&
        paper.subject === subject &&
        !isWithheld &&
        !isUnmarked &&
        due >= begin &&
        due < end,
    )
    .map((sitting) => recordOf(school, sitting, pupil))
    .filter(({ state }) => state === 'submitted');

/**
 * Adds up the time spent by kind of work; class tests and practice share one total.
 */
function studyTimeOf(records: AnswerRecord[]) {
  // Milliseconds are rounded to seconds per record, before adding: two papers of 1400 ms give 2,
  // not 3.
  const secondsIn = (...scenes: Scene[]) =>
    records
      .filter(({ sitting }) => scenes.includes(sitting.scene))
      .reduce((sum, { used }) => sum + Math.round(used / 1000), 0);
  return {
    homework: secondsIn(Scene.homework),
    scanExam: secondsIn(Scene.classTest, Scene.practice),
    examination: secondsIn(Scene.exam),
  };
}

/** Groups all answers in these records by `keyOf`, and returns the size of each group. */
function countBy<Key>(
  records: AnswerRecord[],
  keyOf: (answer: AnswerRecord['answers'][number]) => Key,
): [Key, number][] {
  // A `Map` keeps insertion order, so groups appear in the order in which their keys first occur
  // in the answers.
  const counts = new Map<Key, number>();
  for (const answer of records.flatMap(({ answers }) => answers))
    counts.set(keyOf(answer), (counts.get(keyOf(answer)) ?? 0) + 1);
  return [...counts];
}

function detailOf(school: School, report: StudyReport): Reply<typeof studyReport>['data'] {
  const { pupil, subject, begin, end } = report;
  const records = recordsOf(school, report, begin, end);
  // Classes that don't have the subject in their timetable are left out of the teaching and score
  // sections.
  const own = classesOf(pupil).filter(({ timetable }) => timetable.some((lesson) => lesson.subject === subject));
  // Shapes the report's values like a request, which is the form `inClass` and `testRecords` take.
  const track = (classID: number) => ({ school, params: { classID, subjectID: subject, uid: pupil, begin, end } });
  // The comparison period has the same length and ends where this one begins: for 1000 to 1500 it
  // is 500 to 1000.
  return {
    subjectID: subject,
    subjectName: subjects[subject],
    userID: pupil,
    begin,
    end,
    reportType: fortnight,
    studyTimeTotal: studyTimeOf(records),
    lastStudyTimeTotal: studyTimeOf(recordsOf(school, report, begin - (end - begin), begin)),
    teachSituation: own.map(({ id, name }) => {
      const { scoreTotal, ...points } = inClass(track(id));
      // `scoreTotal` isn't sent itself but feeds two values: 83 gives `riseScore` 3 and
      // `joinTeaching` 1, while 0 gives 0 for both.
      return { className: name, info: { ...points, riseScore: scoreTotal % 5, joinTeaching: Number(scoreTotal > 0) } };
    }),
    scoreTrend: own.map(({ id, name }) => ({ className: name, list: testRecords(track(id)) })),
    tagSituation: pointsOf(records).map(({ id, name, rate }) => ({ tagID: id, name, avgScoreRate: rate })),
    answerSituation: {
      answers: countBy(records, ({ score, item }) => Number(score === item.score)).map(([isRight, num]) => ({
        isRight,
        num,
      })),
      exerDiff: countBy(records, ({ exercise }) => exercise.difficulty).map(([diff, num]) => ({ diff, num })),
      exerTypes: countBy(records, ({ exercise }) => exercise.type).map(([type, num]) => ({
        type,
        typeName: typeNames[type],
        num,
      })),
    },
  };
}

export const routes: Routes = {
  'dsapi/study/getStudentReportList': classroomRoute(
    (uid, { school, params }): Reply<typeof reportList> => ({
      data: {
        list: reportsOf(school, uid, params.subjectID).map(({ _id, begin, end, created, isRead }) => ({
          _id,
          begin,
          end,
          create: created,
          reportType: fortnight,
          parentIsRead: Number(isRead),
          parentMongoID: _id,
        })),
      },
    }),
  ),

  'dsapi/study/readStudentReport': classroomRoute((_uid, { school, params }) => {
    school.readReports.add(String(params._id));
    return {};
  }),

  'dsapi/study/getStudentReportInfo': classroomRoute((uid, { school, params }): Reply<typeof studyReport> => {
    // An `_id` is looked up among the reports of all subjects. Without one, the subject and the
    // exact start of the period identify the report.
    const report = params._id
      ? reportsOf(school, uid).find(({ _id }) => _id === params._id)
      : reportsOf(school, uid, params.subjectID).find(({ begin }) => begin === Number(params.begin));
    // With no matching report, `data` is undefined and nothing is computed.
    return { data: report && detailOf(school, report) };
  }),
};
