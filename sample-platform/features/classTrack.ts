/*
 * Builds a teacher's view of how a class did over a period: tests, homework and points in lessons.
 * The homework routes share one per-pupil tally and reduce it to a class rate or a sorted list of
 * late pupils. The lesson routes take the lessons from studyTrack and add up the points of the
 * class's pupils. Nothing is stored here, so each reply is computed from the school data and the
 * call's parameters.
 */
import type { testRecords as trackedTests } from '@/features/school/studyTrack/api';
import type { assigned, inClass, lateStudents, pointsOfDays } from '@/apps/zor/teachers/classTrack/api';
import { teacherRoute } from '../classroomRoute';
import { page } from '../page';
import { classWith } from '../school/classes';
import { homeworkOf } from '../school/homework';
import { pointsIn } from '../school/lessons';
import { pupilWith } from '../school/pupils';
import type { Call, Reply, Routes } from '../types';
import { lessonsIn, testRecords } from './studyTrack';

/**
 * The class must exist, since an unknown classID throws here instead of giving an empty list.
 */
const pupilsOf = ({ params }: Call) => classWith(params.classID)!.pupils;
/**
 * Sums one lesson's points over the whole class. The day record divides this by the class size and
 * keeps one decimal, so 47 points among 30 pupils become 1.6.
 */
const pointsOf = (call: Call, lesson: ReturnType<typeof lessonsIn>[number]) =>
  pupilsOf(call).reduce((sum, uid) => sum + pointsIn(lesson, pupilWith(uid)!).total, 0);

/** Counts each pupil's homework that was due in the period, and how much of it was late or missing. */
function homeworkOfClass({ school, params, ...call }: Call) {
  const [classID, subject] = [Number(params.classID), Number(params.subjectID)];
  return pupilsOf({ school, params, ...call }).map((uid) => {
    // The period includes its begin and excludes its end, so homework due exactly on the border of
    // two adjoining periods counts once.
    const due = homeworkOf(school, uid, { classID, subject }).filter(
      ({ homework }) => homework.due >= Number(params.begin) && homework.due < Number(params.end),
    );
    // Unfinished homework counts as late straight away, so the submission time is compared only
    // for finished work.
    return {
      uid,
      total: due.length,
      late: due.filter(({ isFinished, submitted, homework }) => !isFinished || submitted! > homework.due).length,
    };
  });
}

/**
 * The test records are those of the class's first pupil, put in as the uid that testRecords
 * expects.
 */
export const routes: Routes = {
  'traceV3/exercise/getRecord': teacherRoute(
    (_uid, call): Reply<typeof trackedTests> => ({
      data: { records: testRecords({ ...call, params: { ...call.params, uid: pupilsOf(call)[0] } }) },
    }),
  ),
  'traceV3/homework/assignSituation': teacherRoute((_uid, call): Reply<typeof assigned> => {
    const all = homeworkOfClass(call);
    // Both sums run over pupils, so one assignment counts once per pupil who has it. With 40 due
    // and 6 late, the rate below is 85.
    const [due, late] = [all.reduce((sum, { total }) => sum + total, 0), all.reduce((sum, one) => sum + one.late, 0)];
    // The total is the largest count that one pupil has, not the sum. The leading 0 keeps Math.max
    // from returning -Infinity for a class without pupils.
    return {
      data: {
        total: Math.max(0, ...all.map(({ total }) => total)),
        submitRateAvg: due ? Math.round((1 - late / due) * 100) : 0,
      },
    };
  }),
  'traceV3/homework/getUnsubmitList': teacherRoute((_uid, call): Reply<typeof lateStudents> => {
    const late = homeworkOfClass(call)
      .filter((one) => one.late)
      .sort((one, other) => other.late - one.late);
    return {
      data: {
        list: page(late, call.params).map((one) => ({
          uid: one.uid,
          uname: pupilWith(one.uid)!.name,
          portrait: pupilWith(one.uid)!.portrait,
          unsubmitTotal: one.late,
        })),
      },
    };
  }),
  'traceV3/inclass/situation': teacherRoute((_uid, call): Reply<typeof inClass> => {
    const lessons = lessonsIn(call);
    return {
      data: {
        situation: {
          scoreTotal: lessons.reduce((sum, lesson) => sum + pointsOf(call, lesson), 0),
          studentTotal: pupilsOf(call).length,
          interaction: { timeTotal: lessons.length * 3 },
          exploration: { timeTotal: lessons.length },
        },
      },
    };
  }),
  'traceV3/inclass/getScoreRecordByDay': teacherRoute(
    (_uid, call): Reply<typeof pointsOfDays> => ({
      data: {
        record: Object.fromEntries(
          lessonsIn(call)
            .reverse()
            .map((lesson) => [
              new Date(lesson.start).setHours(0, 0, 0, 0),
              Math.round((pointsOf(call, lesson) / pupilsOf(call).length) * 10) / 10,
            ]),
        ),
      },
    }),
  ),
};
