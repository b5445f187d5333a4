/*
 * Computes a pupil's study track in one class and subject over a period: tests, homework
 * punctuality and points earned in lessons. `asked` turns the request's parameters into numbers
 * and a period check, which the handlers apply to a paper's due time or a lesson's start.
 * `inClass` and `pointsByDay` both build on `lessonsIn` and `pupilsIn` to set the pupil's points
 * against those of the class.
 */
import type {
  homeworkCounts,
  inClassDays,
  inClassFigures,
  testRecords as trackedTests,
} from '@/features/school/studyTrack/api';
import { classRate, rateOf, recordOf, scoreOfRecord, Scene, wrongAnswers } from '../school/answers';
import { classWith } from '../school/classes';
import { homeworkOf } from '../school/homework';
import { pointsIn } from '../school/lessons';
import { pupilWith, type Pupil } from '../school/pupils';
import type { Call, Reply, Routes } from '../types';

/** Maps a paper's `Scene` to the `type` code that the study track uses. */
const kinds: Record<number, number> = {
  [Scene.homework]: 1,
  [Scene.practice]: 2,
  [Scene.classTest]: 3,
  [Scene.exam]: 4,
};

/**
 * Requires just the two fields that the calculations need, so the exported functions can also be
 * called without a complete `Call`.
 */
type Asked = Pick<Call, 'params' | 'school'>;

function asked({ params, school }: Asked) {
  const [classID, subject] = [Number(params.classID), Number(params.subjectID)];
  return {
    school,
    classID,
    subject,
    uid: Number(params.uid),
    // The period includes `begin` but excludes `end`, so an event on the border of two adjoining
    // periods is counted once. A missing bound becomes NaN and lets nothing through.
    isAsked: (time: number) => time >= Number(params.begin) && time < Number(params.end),
  };
}

export function testRecords(call: Asked) {
  const { school, classID, subject, uid, isAsked } = asked(call);
  // Leaves out papers that are withheld or still unmarked, so that the rates below rest on
  // published results.
  return [...school.sittings.values()]
    .filter(
      (sitting) =>
        sitting.classID === classID &&
        sitting.paper.subject === subject &&
        !sitting.isWithheld &&
        !sitting.isUnmarked &&
        isAsked(sitting.due),
    )
    .map((sitting) => {
      const record = recordOf(school, sitting, uid);
      // The conditional spreads omit fields entirely instead of sending empty ones. A pupil who
      // has not submitted gets the paper and the class average, but no score, and only exams carry
      // an `examinationRecordID`.
      return {
        title: sitting.title,
        type: kinds[sitting.scene],
        date: sitting.due,
        scoreRateAvg: classRate(school, sitting),
        studentTotal: classWith(classID)!.pupils.length,
        ...(sitting.scene === Scene.exam && { examinationRecordID: sitting.id }),
        ...(record.state === 'submitted' && {
          answerExamID: record.aeid,
          scoreRate: rateOf(record),
          score: scoreOfRecord(record),
          wrongTotal: wrongAnswers(record).length,
        }),
      };
    });
}

/**
 * Splits the homework due in the period into three separate counts. With 7 due, 5 finished and 4
 * of those in time, the result is 4 in time, 1 late and 2 not submitted. Submitting exactly at the
 * due time counts as in time.
 */
function homeworkSituation(call: Call) {
  const { school, classID, subject, uid, isAsked } = asked(call);
  const due = homeworkOf(school, uid, { classID, subject }).filter(({ homework }) => isAsked(homework.due));
  const finished = due.filter(({ isFinished }) => isFinished);
  const submitIntime = finished.filter(({ submitted, homework }) => submitted! <= homework.due).length;
  return { submitIntime, submitOvertime: finished.length - submitIntime, unSubmit: due.length - finished.length };
}

/**
 * Returns a new array, so `pointsByDay` can reverse it in place without reordering
 * `school.lessons`.
 */
export function lessonsIn(call: Asked) {
  const { school, classID, subject, isAsked } = asked(call);
  return school.lessons.filter(
    (lesson) => lesson.classID === classID && lesson.subject === subject && isAsked(lesson.start),
  );
}

/**
 * An unknown class yields an empty list instead of an error.
 */
const pupilsIn = ({ params }: Asked) => classWith(params.classID)?.pupils.map((uid) => pupilWith(uid)!) ?? [];

export function inClass(call: Asked) {
  const lessons = lessonsIn(call);
  // Without lessons there is nothing to compare, so the reply has zero points and leaves `rank`
  // out.
  if (!lessons.length) return { scoreTotal: 0, interactionScore: 0, explorationScore: 0 };
  const sumOf = (pupil: Pupil, part: 'total' | 'interaction' | 'exploration') =>
    lessons.reduce((sum, lesson) => sum + pointsIn(lesson, pupil)[part], 0);
  const own = pupilWith(call.params.uid)!;
  const scoreTotal = sumOf(own, 'total');
  // The rank counts only pupils with strictly more points, so equal totals share a rank: totals of
  // 30, 25, 25 and 20 rank 1, 2, 2 and 4.
  return {
    scoreTotal,
    interactionScore: sumOf(own, 'interaction'),
    explorationScore: sumOf(own, 'exploration'),
    rank: 1 + pupilsIn(call).filter((pupil) => sumOf(pupil, 'total') > scoreTotal).length,
  };
}

function pointsByDay(call: Call) {
  const own = pupilWith(call.params.uid)!;
  const pupils = pupilsIn(call);
  const days = lessonsIn(call)
    .reverse()
    .map((lesson) => {
      const total = pupils.reduce((sum, pupil) => sum + pointsIn(lesson, pupil).total, 0);
      // Local midnight serves as the key of the day, and the class average is rounded to one
      // decimal: 50 points among 12 pupils give 4.2.
      return [
        new Date(lesson.start).setHours(0, 0, 0, 0),
        { myScore: pointsIn(lesson, own).total, classScoreAvg: Math.round((total / pupils.length) * 10) / 10 },
      ];
    });
  // Returns undefined rather than an empty object, so `record` carries no value when the period
  // has no lessons.
  return days.length ? Object.fromEntries(days) : undefined;
}

export const routes: Routes = {
  'traceV3/stuExercise/getRecord': {
    on: 'classroom',
    for: ['pupil', 'teacher'],
    answer: (call): Reply<typeof trackedTests> => ({ data: { records: testRecords(call) } }),
  },
  'traceV3/stuHomework/submitSituation': {
    on: 'classroom',
    for: ['pupil', 'teacher'],
    answer: (call): Reply<typeof homeworkCounts> => ({ data: homeworkSituation(call) }),
  },
  'traceV3/stuInclass/situation': {
    on: 'classroom',
    for: ['pupil', 'teacher'],
    answer: (call): Reply<typeof inClassFigures> => ({ data: inClass(call) }),
  },
  'traceV3/stuInclass/scoreByDay': {
    on: 'classroom',
    for: ['pupil', 'teacher'],
    answer: (call): Reply<typeof inClassDays> => ({ data: { record: pointsByDay(call) } }),
  },
};
