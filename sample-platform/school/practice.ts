import { exerciseWith, type Exercise } from './exercises';
import { practise } from './papers';
import type { School } from './school';

interface GivenItem {
  /** Ids of the chosen options, or the written text for each blank or sub-question. */
  answers: unknown[];
  /** The item's score. For a written answer it is absent until the pupil has self-scored it. */
  score?: number;
}

/** Exercises that a pupil works through one by one. */
export interface PracticeRun {
  aeid: number;
  pupil: number;
  /** A key that says what the run is for, such as a step of a course. Reopening that step resumes the run with this key. */
  purpose: string;
  exercises: number[];
  /** The answers by exercise id, with one entry for each item. */
  given: Record<number, GivenItem[]>;
  /** Time spent, in ms. */
  used: number;
  /** True for a run that was generated as the pupil's history, rather than answered through the app. */
  isEarlier?: boolean;
}

const firstID = 70_000;
const mathematics = 2;
export const runsOf = (school: School) => school.feature('practice', () => ({ runs: [] as PracticeRun[] })).runs;

/** Returns a pupil's latest run with this `purpose`. */
export const latestRun = (school: School, pupil: number, purpose: string) =>
  runsOf(school)
    .filter((run) => run.pupil === pupil && run.purpose === purpose)
    .at(-1);

export function beginRun(school: School, pupil: number, purpose: string, exercises: Exercise[]): PracticeRun {
  const runs = runsOf(school);
  const run = {
    aeid: firstID + runs.length,
    pupil,
    purpose,
    exercises: exercises.map(({ id }) => id),
    given: {},
    used: 0,
  };
  runs.push(run);
  return run;
}

/** Returns the `purpose` of a run that practises exercises similar to a wrong question. */
export const similarTo = (wrongID: unknown) => `similar-${wrongID}`;

export function runFor(school: School, pupil: number, purpose: string, section: string, length = 6): PracticeRun {
  const gradeID = school.children.find(({ uid }) => uid === pupil)?.gradeID ?? 10;
  return (
    latestRun(school, pupil, purpose) ??
    beginRun(school, pupil, purpose, practise(gradeID, mathematics, section, runsOf(school).length, length))
  );
}

/** True if every exercise is answered and scored. */
export const isOver = ({ exercises, given }: PracticeRun) =>
  exercises.every((id) => given[id]?.every(({ score }) => score !== undefined));

/** Returns the score of each exercise in a run. */
export const scoresIn = (run: PracticeRun) =>
  run.exercises.map((eid) => {
    const full = exerciseWith(eid)!.items.reduce((sum, { score }) => sum + score, 0);
    const score = run.given[eid]?.reduce((sum, item) => sum + (item.score ?? 0), 0) ?? 0;
    return { eid, aqid: answerID(run, eid), score, exerscore: full, scoreRate: Math.round((score / full) * 1000) / 10 };
  });

export const runWith = (school: School, aeid: number) => runsOf(school)[aeid - firstID];

export const answerID = ({ aeid, exercises }: PracticeRun, exercise: number) =>
  aeid * 100 + exercises.indexOf(exercise) + 1;
const itemID = (aqid: number, index: number) => aqid * 10 + index + 1;

/** Finds the answer to one exercise by its `aqid`. */
export function givenWith(school: School, aqid: number) {
  const run = runWith(school, Math.floor(aqid / 100));
  const exercise = run && exerciseWith(run.exercises[(aqid % 100) - 1]!);
  const items = exercise && run.given[exercise.id];
  return items && { exercise: exercise!, items: items.map((item, index) => ({ ...item, aexid: itemID(aqid, index) })) };
}

/** Returns the `situation` list for the app's practice player: each exercise, with its `aqid` once answered. */
export const situationOf = (run: PracticeRun) =>
  run.exercises.map((eid) => {
    const items = run.given[eid];
    return {
      eid,
      ...(items && { aqid: answerID(run, eid), needSelf: Number(items.some(({ score }) => score === undefined)) }),
    };
  });

interface SentItem {
  exerciseItemID: number;
  question?: { myAnswer?: unknown; myScore?: unknown; img?: { uri?: string[] } }[];
}

/** Stores an answer sent by the app's practice player. Returns its `aqid`, and the `aexid` of each item. */
export function takeAnswer(
  school: School,
  { aeid, eid, item = [], duration }: { aeid: number; eid: number; item?: SentItem[]; duration?: unknown },
) {
  const run = runWith(school, Number(aeid));
  const exercise: Exercise | undefined = run && exerciseWith(eid);
  if (!exercise || !run?.exercises.includes(exercise.id)) return undefined;
  run.given[exercise.id] = exercise.items.map(({ id, options }) => {
    const questions = item.find(({ exerciseItemID }) => Number(exerciseItemID) === id)?.question ?? [];
    const answers = questions.flatMap(({ myAnswer = '', img }) =>
      img?.uri ? myAnswer + img.uri.map((uri) => `<img src="${uri}">`).join('') : myAnswer,
    );
    return { answers, ...(options.length && { score: Number(questions[0]?.myScore) || 0 }) };
  });
  run.used += Number(duration) || 0;
  const aqid = answerID(run, exercise.id);
  return { aqid, answer: Object.fromEntries(exercise.items.map(({ id }, index) => [id, itemID(aqid, index)])) };
}

export function scorePractised(school: School, aexid: number, score: number) {
  const aqid = Math.floor(aexid / 10);
  const run = runWith(school, Math.floor(aqid / 100));
  const item = run?.given[run.exercises[(aqid % 100) - 1]!]?.[(aexid % 10) - 1];
  if (item) item.score = score;
  return Boolean(item);
}
