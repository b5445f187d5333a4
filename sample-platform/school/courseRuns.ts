import { answerOf, Scene } from './answers';
import { exerciseWith } from './exercises';
import { itemsIn, paper, practise } from './papers';
import { children } from './people';
import { answerID, beginRun, isOver, runsOf, runWith, type PracticeRun } from './practice';
import { pupilNo, pupilWith } from './pupils';
import type { School } from './school';
import { chance } from './time';

/** The pupil who practises. A route's `Call` can be passed as one. */
export interface Learner {
  school: School;
  /** The pupil's academy uid. */
  asker: number;
}

/** Describes a practice run. Its exercises come from one textbook section, and from other sections if that one has too few. */
export interface RunPlan {
  purpose: string;
  section: string;
  length?: number;
  /** Varies the selection, so that repeated practices of a section get different exercises. */
  turn?: number;
}

const mathematics = 2;

const runsFor = ({ school, asker }: Learner, purpose: string) =>
  runsOf(school).filter((run) => run.pupil === asker && run.purpose === purpose);

export function exercisesFor({ school, asker }: Learner, { section, length = 6, turn = 0 }: RunPlan) {
  const gradeID = school.children.find(({ uid }) => uid === asker)?.gradeID ?? 10;
  return practise(gradeID, mathematics, section, turn, length);
}

const newRun = (learner: Learner, plan: RunPlan) =>
  beginRun(learner.school, learner.asker, plan.purpose, exercisesFor(learner, plan));

/** Returns the pupil's unfinished practice run with the plan's `purpose`, or begins a new one. */
export function courseRunFor(learner: Learner, plan: RunPlan): PracticeRun {
  const own = runsFor(learner, plan.purpose).filter(({ isEarlier }) => !isEarlier);
  const last = own.at(-1);
  return last && !isOver(last) ? last : newRun(learner, { ...plan, turn: (plan.turn ?? 0) + own.length });
}

export const finishedRuns = (learner: Learner, purpose: string) => runsFor(learner, purpose).filter(isOver);

/**
 * Returns a finished practice run that the pupil is supposed to have done earlier, generating
 * it on first use. `skill`, from 0 to 1, is the share of right answers.
 */
export function earlierRun(learner: Learner, plan: RunPlan, skill: number) {
  const found = runsFor(learner, plan.purpose).find(({ isEarlier }) => isEarlier);
  if (found) return found;
  const run = newRun(learner, plan);
  const { asker } = learner;
  const pupil = pupilWith(children.find(({ uid }) => uid === asker)?.classroom?.uid ?? 0) ?? pupilNo(1)!;
  const exercises = run.exercises.map((eid) => exerciseWith(eid)!);
  const sitting = {
    id: run.aeid,
    scene: Scene.practice,
    classID: 0,
    title: '',
    paper: paper(run.aeid, mathematics, '', exercises),
    given: 0,
    due: 0,
  };
  const luck = exercises.map(({ id }, place) => chance(asker, id, place, plan.purpose.length));
  const wrong = luck
    .map((_, place) => place)
    .sort((one, other) => luck[other]! - luck[one]!)
    .slice(0, Math.round((1 - skill) * exercises.length));
  itemsIn(sitting.paper).forEach(({ exercise, item }, position) => {
    const slip = wrong.includes(exercises.indexOf(exercise)) ? 1 : 0;
    const {
      options,
      texts,
      score = 0,
    } = answerOf({ aeid: run.aeid, pupil, sitting }, { exercise, item }, position, slip);
    (run.given[exercise.id] ??= []).push({ answers: item.options.length ? options : texts, score });
  });
  return Object.assign(run, { used: exercises.length * 75_000, isEarlier: true });
}

/** Returns the result of a finished practice run. In `situation`, `right` is the platform's code: 1 right, 3 wrong, 4 half right. */
export function resultOf(run: PracticeRun) {
  const full = (eid: number) => exerciseWith(eid)!.items.reduce((sum, { score }) => sum + score, 0);
  const got = (eid: number) => run.given[eid]!.reduce((sum, { score = 0 }) => sum + score, 0);
  const situation = run.exercises.map((eid) => ({
    eid,
    aqid: answerID(run, eid),
    right: got(eid) >= full(eid) ? 1 : got(eid) ? 4 : 3,
  }));
  const count = (mark: number) => situation.filter(({ right }) => right === mark).length;
  const [score, whole] = [got, full].map((read) => run.exercises.reduce((sum, eid) => sum + read(eid), 0)) as [
    number,
    number,
  ];
  const scoreRate = Math.round((score / whole) * 1000) / 10;
  return {
    aeid: run.aeid,
    examID: run.aeid,
    situation,
    right: count(1),
    halfRight: count(4),
    wrong: count(3),
    score,
    scoreRate,
    duration: Math.round(run.used / 1000),
    rank: Math.min(5, Math.floor(scoreRate / 20) + 1),
    beatUserRate: Math.round(scoreRate * 0.9),
    siteRank: Math.round((101 - scoreRate) * 37),
  };
}
export type RunResult = ReturnType<typeof resultOf>;

export const resultWith = (school: School, aeid: unknown) => {
  const run = runWith(school, Number(aeid));
  return run && isOver(run) ? { run, ...resultOf(run) } : undefined;
};
