import { resultWith } from './courseRuns';
import { exerciseWith } from './exercises';
import { ExerciseType } from './exercises/exercise';
import { practise } from './papers';
import { beginRun, runsOf, runWith, type PracticeRun } from './practice';
import type { School } from './school';

const mathematics = 2;

export enum Stage {
  diagnosis = 1,
  treatment,
  check,
}

/**
 * A knowledge point of the math course, which a pupil works through in three stages. The diagnosis finds the weak subtopics
 * (`parts`), a treatment practises each of them, and the check tests the whole knowledge point again.
 */
export interface PointCheck {
  id: number;
  name: string;
  parts: string[];
  diagnosis?: number;
  /** The `aeid` of each treatment's practice run, by the subtopic's index in `parts`. */
  treatments: Record<number, number>;
  check?: number;
}

/** A `Stage` that the pupil has begun, with its practice run. */
export interface BegunStage {
  point: PointCheck;
  type: Stage;
  run: PracticeRun;
  /** For a treatment: the index of the subtopic that it practises. */
  part?: number;
}

const courses: Record<'primary' | 'junior', [name: string, parts: string[]][]> = {
  primary: [
    ['分数的加减法', ['同分母分数相加', '异分母分数相加', '带分数的减法']],
    ['长方形的面积', ['面积单位', '面积公式', '组合图形']],
    ['小数的乘法', ['小数乘整数', '小数乘小数']],
  ],
  junior: [
    ['勾股定理', ['勾股定理的应用', '勾股定理的逆定理', '最短路径问题']],
    ['全等三角形的判定', ['边边边与边角边', '角边角与角角边', '直角三角形全等']],
    ['一次函数的图象', ['图象与系数的关系', '图象的平移', '交点坐标']],
    ['幂的运算', ['同底数幂相乘', '幂的乘方']],
    ['平面直角坐标系中的对称、平移与图形面积综合问题', ['轴对称点的坐标', '图形的平移', '割补法求面积']],
    ['多边形的内角和', ['内角和公式', '外角和']],
    ['无理数', ['无理数的识别', '实数的大小比较']],
    ['乘法公式', ['平方差公式', '完全平方公式']],
  ],
};

/**
 * Begins a new practice run for a stage and returns its `aeid`. A treatment has one single-choice and
 * one written exercise; the other stages have three single-choice exercises.
 */
function begin(school: School, pupil: number, { name }: PointCheck, type: Stage) {
  const { gradeID = 8 } = school.children.find(({ uid }) => uid === pupil) ?? {};
  const all = practise(gradeID, mathematics, name, runsOf(school).length, 40);
  const of = (kind: ExerciseType, count: number) =>
    all.filter((exercise) => exercise.type === kind && exercise.items.length === 1).slice(0, count);
  const exercises =
    type === Stage.treatment
      ? [...of(ExerciseType.single, 1), ...of(ExerciseType.question, 1)]
      : of(ExerciseType.single, 3);
  return beginRun(school, pupil, `${name}-${type}`, exercises).aeid;
}

/** Answers all exercises of a run, getting the given `share` of them right. */
function workThrough({ exercises, given }: PracticeRun, share: number) {
  exercises.forEach((id, place) => {
    const isRight = place < Math.round(exercises.length * share);
    given[id] = exerciseWith(id)!.items.map(({ options, questions, score }) => ({
      answers: options.length
        ? options
            .filter((option) => Boolean(option.isRight) === isRight)
            .slice(0, 1)
            .map((option) => option.id)
        : questions.map(({ reference }) => (isRight ? reference : '不会做')),
      score: isRight ? score : 0,
    }));
  });
}

const isDone = (school: School, aeid?: number) => resultWith(school, aeid) !== undefined;

/** Returns a run's score rate in percent, or 0 until it is finished. */
export const rate = (school: School, aeid?: number) => resultWith(school, aeid)?.scoreRate ?? 0;

/**
 * Returns the indexes of the subtopics that had wrong answers in the diagnosis. If all answers
 * were right, returns the last subtopic, so that there is still one to treat.
 */
export function weakParts(school: School, { diagnosis, parts }: PointCheck) {
  const result = resultWith(school, diagnosis);
  if (!result) return [];
  const weak = parts
    .map((_, part) => part)
    .filter((part) => result.situation.some(({ right }, place) => place % parts.length === part && right !== 1));
  return weak.length ? weak : [parts.length - 1];
}

export const isTreated = (school: School, { treatments }: PointCheck, part: number) => isDone(school, treatments[part]);

/** Returns a stage's progress: 0 not begun or locked, 1 in progress, 2 done. */
export function progressOf(school: School, point: PointCheck, type: Stage): number {
  if (type === Stage.diagnosis) return isDone(school, point.diagnosis) ? 2 : Number(point.diagnosis !== undefined);
  if (type === Stage.check) {
    if (progressOf(school, point, Stage.treatment) < 2) return 0;
    return isDone(school, point.check) ? 2 : 1;
  }
  if (progressOf(school, point, Stage.diagnosis) < 2) return 0;
  return weakParts(school, point).every((part) => isTreated(school, point, part)) ? 2 : 1;
}

/** Returns the stage that the pupil has reached in a knowledge point, and begins its practice run if there is none yet. */
export function presentStage(school: School, pupil: number, point: PointCheck): BegunStage {
  if (progressOf(school, point, Stage.diagnosis) < 2) {
    point.diagnosis ??= begin(school, pupil, point, Stage.diagnosis);
    return { point, type: Stage.diagnosis, run: runWith(school, point.diagnosis)! };
  }
  const part = weakParts(school, point).find((one) => !isTreated(school, point, one));
  if (part !== undefined) {
    point.treatments[part] ??= begin(school, pupil, point, Stage.treatment);
    return { point, type: Stage.treatment, run: runWith(school, point.treatments[part])!, part };
  }
  point.check ??= begin(school, pupil, point, Stage.check);
  return { point, type: Stage.check, run: runWith(school, point.check)! };
}

/** Begins a stage again, replacing its earlier result. */
export function repeatStage(school: School, pupil: number, point: PointCheck, type: Stage, part = 0): BegunStage {
  const run = runWith(school, begin(school, pupil, point, type))!;
  if (type === Stage.treatment) point.treatments[part] = run.aeid;
  else point[type === Stage.check ? 'check' : 'diagnosis'] = run.aeid;
  return { point, type, run, part };
}

/** Gives the first four knowledge points their initial progress: finished, partly treated, diagnosed, and diagnosis begun. */
function begunBefore(school: School, pupil: number, points: PointCheck[]) {
  const [finished, treated, diagnosed, running] = points;
  const work = (point: PointCheck, share: number) => workThrough(presentStage(school, pupil, point).run, share);
  if (finished) {
    work(finished, 0.3);
    while (progressOf(school, finished, Stage.treatment) < 2) work(finished, 0.8);
    work(finished, 1);
  }
  if (treated) {
    work(treated, 0);
    work(treated, 1);
  }
  if (diagnosed) work(diagnosed, 0.5);
  if (running) presentStage(school, pupil, running);
}

const newPoint = (id: number, [name, parts]: [string, string[]]): PointCheck => ({ id, name, parts, treatments: {} });

export function pointsOf(school: School, pupil: number): PointCheck[] {
  const all = school.feature('pointChecks', () => ({}) as Record<number, PointCheck[]>);
  if (all[pupil]) return all[pupil];
  const { gradeID = 8 } = school.children.find(({ uid }) => uid === pupil) ?? {};
  all[pupil] = courses[gradeID < 7 ? 'primary' : 'junior'].map((point, index) =>
    newPoint(pupil * 100 + index + 1, point),
  );
  begunBefore(school, pupil, all[pupil]);
  return all[pupil];
}

/** Finds the stage that the run with this `aeid` belongs to. */
export function stageWith(school: School, pupil: number, aeid: number): BegunStage | undefined {
  const run = runWith(school, aeid);
  if (!run) return undefined;
  for (const point of pointsOf(school, pupil)) {
    if (point.diagnosis === aeid) return { point, type: Stage.diagnosis, run };
    if (point.check === aeid) return { point, type: Stage.check, run };
    const part = Object.keys(point.treatments).find((one) => point.treatments[Number(one)] === aeid);
    if (part) return { point, type: Stage.treatment, run, part: Number(part) };
  }
  return undefined;
}
