/*
 * Keeps pupils' practice runs of single knowledge points and builds the replies that list, resume
 * and report them. `runsOf` holds the runs per pupil and point, oldest first, and creates a
 * finished sample run on first access if the point has a preset rate. `study` appends to that same
 * list, while `resultsOf` and `totalOf` turn a run's given answers into scores. Other features
 * read the runs through `pointsByRuns` and `recordsOf`.
 */
import type { pointRuns, pointTree, runReport } from '@/features/academy/strengthening/api';
import { exerciseWith } from '../school/exercises';
import { givenWith, runFor, scorePractised, situationOf, takeAnswer, type PracticeRun } from '../school/practice';
import type { School } from '../school/school';
import { studyOf, type TagPoint } from '../school/textbookCourse';
import { at } from '../school/time';
import type { Call, Reply, Routes } from '../types';

interface PointRun {
  run: PracticeRun;
  date: number;
}

/**
 * `count` is the number of runs that the point already has, which keeps the keys of successive
 * runs apart. The third run of point 12 gets the key `strengthen-12-2`.
 */
const begin = (school: School, pupil: number, { id, name }: TagPoint, count: number) =>
  runFor(school, pupil, `strengthen-${id}-${count}`, name, 5);

/** Generates a finished practice run with about `rate` percent of right answers. */
function finished(school: School, pupil: number, point: TagPoint, rate: number): PointRun {
  const run = begin(school, pupil, point, 0);
  run.exercises.forEach((eid, place) => {
    // Makes the first exercises right and the rest wrong. In a run of five with a rate of 60, the
    // places reach 20, 40, 60, 80 and 100, so the first three are right. A rate of 50 yields only
    // two right ones, as rates are effectively rounded down to whole exercises.
    const isRight = ((place + 1) / run.exercises.length) * 100 <= rate;
    const { items } = exerciseWith(eid)!;
    // For an item with options, picks the first option whose correctness matches the wanted
    // result, so such an item needs both a right and a wrong option. Other items get the reference
    // answer or a text that admits defeat.
    const { answer } = takeAnswer(school, {
      aeid: run.aeid,
      eid,
      item: items.map(({ id, options, questions, score }) => ({
        exerciseItemID: id,
        question: options.length
          ? [{ myAnswer: [options.find((option) => option.isRight === isRight)!.id], myScore: isRight ? score : 0 }]
          : questions.map(({ reference }) => ({ myAnswer: isRight ? reference : '不会做' })),
      })),
    })!;
    // Items without options were submitted without a score, so they receive it in this second
    // step. Without it, the generated run could still count as awaiting self-marking in `isOver`.
    for (const { id, options, score } of items)
      if (!options.length) scorePractised(school, answer[id]!, isRight ? score : 0);
  });
  return { run, date: at(-3, '19:40') };
}

/**
 * Returns the stored array itself, and `study` relies on that when it pushes a new run. A preset
 * rate of 0 still produces a finished run, because only undefined means that the point is
 * unpractised.
 */
const runsOf = (school: School, pupil: number, point: TagPoint) =>
  school.feature(`strengthening-${pupil}-${point.id}`, () => ({
    runs: point.rate === undefined ? [] : [finished(school, pupil, point, point.rate)],
  })).runs;

/**
 * An exercise counts as done once it has an `aqid` and no longer needs the pupil's own marking.
 * One open exercise keeps the whole run unfinished.
 */
const isOver = (run: PracticeRun) => situationOf(run).every((entry) => 'aqid' in entry && !entry.needSelf);

/** Returns each exercise of a run with its score and full score. */
const resultsOf = (school: School, run: PracticeRun) =>
  situationOf(run).map((entry) => {
    // An unanswered exercise has no `aqid` and ends up with 0 for both score and full score. It
    // therefore does not lower the rate of an unfinished run: 8 of 10 points on the answered
    // exercises give 80, however many are left.
    const given = 'aqid' in entry ? givenWith(school, entry.aqid!) : undefined;
    const score = given?.items.reduce((sum, item) => sum + (item.score ?? 0), 0) ?? 0;
    return { ...entry, score, full: given?.exercise.items.reduce((sum, item) => sum + item.score, 0) ?? 0 };
  });

/**
 * Sums the points before dividing, so exercises with a higher full score weigh more. The `|| 1`
 * avoids a division by zero and yields a rate of 0 if nothing has been answered.
 */
function totalOf(results: { score: number; full: number }[]) {
  const sum = (field: 'score' | 'full') => results.reduce((total, result) => total + result[field], 0);
  return { score: sum('score'), scoreRate: Math.round((sum('score') / (sum('full') || 1)) * 100) };
}

/**
 * Flattens the chapters and groups in course order. The report depends on this order to name the
 * next knowledge point.
 */
const pointsOf = ({ school, asker }: Call) =>
  studyOf(school, asker).tags.flatMap(({ groups }) => groups.flatMap(({ points }) => points));

/** Resumes the practice run of a knowledge point, or begins a new run if the last one is finished. */
export function study(call: Call): Reply {
  const { school, asker, params } = call;
  const point = pointsOf(call).find(({ id }) => id === Number(params.scheduleID));
  if (!point) return { status: 1, msg: '没有找到这个考点' };
  const runs = runsOf(school, asker, point);
  const last = runs.at(-1);
  // The new run must be created before it is pushed, with the old length as its count. At most the
  // last run of a list is unfinished, since a new one begins only after the last is over.
  if (!last || isOver(last.run)) runs.push({ run: begin(school, asker, point, runs.length), date: Date.now() });
  const { run } = runs.at(-1)!;
  return {
    data: { aeid: run.aeid, examID: run.aeid, scheduleID: point.id, title: point.name, situation: situationOf(run) },
  };
}

/** Returns all of the pupil's knowledge points, each with its practice runs. */
export const pointsByRuns = (call: Call) =>
  pointsOf(call).map((point) => ({
    point,
    runs: runsOf(call.school, call.asker, point).map(({ run, date }) => ({
      run,
      date,
      isOver: isOver(run),
      scoreRate: totalOf(resultsOf(call.school, run)).scoreRate,
    })),
  }));

/** Builds the reply that lists a knowledge point's practice runs: the unfinished one (`doing`) and the finished ones (`record`). */
export function recordsOf(call: Call): Reply<typeof pointRuns> {
  // An unknown or missing `tagID` leads to an empty list, and so to a reply with no `doing` and an
  // empty `record`.
  const own = pointsByRuns(call).find(({ point }) => point.id === Number(call.params.tagID))?.runs ?? [];
  // The runs are stored oldest first, so reversing them puts the latest on top.
  const rows = (wanted: boolean) =>
    own
      .filter(({ isOver: isDone }) => isDone === wanted)
      .map(({ run, date, scoreRate }) => ({ date, value: run.aeid, scoreRate }))
      .reverse();
  return { data: { doing: rows(false)[0], record: rows(true) } };
}

/** Routes for practising individual knowledge points of the mathematics course. */
export const routes: Routes = {
  'selvo/passer/tagIndex': {
    for: 'pupil',
    answer({ school, asker, server }): Reply<typeof pointTree> {
      // A practised knowledge point has `status` 1, except on svapp's server (`study`). There it is 2, because 1 means "begun".
      const practised = server === 'study' ? 2 : 1;
      return {
        data: {
          tagList: studyOf(school, asker).tags.map(({ id, name, groups }, place) => ({
            // On svapp's server, the first chapter and its first knowledge point are free.
            id,
            name,
            isFree: Number(server === 'study' && !place),
            childNode: groups.map((group, index) => ({
              parentID: id,
              name: group.name,
              childNode: group.points.map((point, first) => {
                // Skips an unfinished run, so the rate of the last finished one stays visible
                // while the pupil works on a new one.
                const last = runsOf(school, asker, point)
                  .filter(({ run }) => isOver(run))
                  .at(-1);
                const lastScoreRate = last && totalOf(resultsOf(school, last.run)).scoreRate;
                // `status` depends on undefined rather than on a falsy rate, so a point finished
                // with 0 percent still counts as practised.
                return {
                  tagID: point.id,
                  name: point.name,
                  scheduleID: point.id,
                  status: lastScoreRate === undefined ? 0 : practised,
                  lastScoreRate,
                  isFree: Number(server === 'study' && !place && !index && !first),
                };
              }),
            })),
          })),
        },
      };
    },
  },
  'selvo/passer/svStudy': { for: 'pupil', answer: study },
  'selvo/passer/report': {
    for: 'pupil',
    answer(call): Reply<typeof runReport> {
      const { school, asker, params } = call;
      const points = pointsOf(call);
      // The request names only the run, so all points are searched for the one that owns it. The
      // index then gives the next point, which is undefined after the last one.
      for (const [index, point] of points.entries()) {
        const found = runsOf(school, asker, point).find(({ run }) => run.aeid === Number(params.aeid));
        if (!found) continue;
        const results = resultsOf(school, found.run);
        // The duration is not measured but counted as 75 per exercise, which makes 375 for five.
        // `right` requires a full score above zero, because an unanswered exercise has 0 of 0 and
        // would otherwise pass as right.
        return {
          data: {
            title: point.name,
            examID: found.run.aeid,
            curScheduleID: point.id,
            nextScheduleID: points[index + 1]?.id,
            duration: results.length * 75,
            ...totalOf(results),
            situation: results.map(({ eid, score, full, ...entry }) => ({
              ...entry,
              eid,
              right: Number(full > 0 && score === full),
            })),
          },
        };
      }
      return { status: 1, msg: '没有找到这份报告' };
    },
  },
};
