/** Number of students in each of five score bands: 0-59, 60-69, 70-79, 80-89 and 90-100 % of the full score. */
type Bands = [number, number, number, number, number];

interface Student {
  uid: number | string;
  uname: string;
  number: number | string;
}

export interface StudentAttempts extends Student {
  /** The student's attempts. `type` is 1 for the first attempt and 2 for the final attempt. If there is only one, it counts as both. */
  result: { type: number; score: number; scoreRate: number; aeid?: number | string }[];
}

export interface StudentResult extends Student {
  aeid?: number | string;
  score?: number | string;
  scoreRate?: number | string;
}

const bandOf = (value: number, full: number) =>
  [60, 70, 80, 90].filter((percent) => value * 100 >= percent * full).length;

const sum = (values: number[]) => values.reduce((total, value) => total + value, 0);

const numeric = (value: unknown) => Number(value) || 0;

/** Maps each score to its rank. Equal scores share a rank: 1, 2, 2, 4. */
export const ranksOf = (scores: number[]) =>
  // In ascending order, because the last of several equal scores sets the rank.
  new Map([...scores].sort((a, b) => a - b).map((score, index) => [score, scores.length - index]));

/** Sorts the rows by score, highest first, and adds a `ranking`. */
function rank<Row extends { score: number }>(rows: Row[]) {
  const ranks = ranksOf(rows.map(({ score }) => score));
  return [...rows].sort((a, b) => b.score - a.score).map((row) => ({ ...row, ranking: ranks.get(row.score)! }));
}

/** Computes a class's averages, score bands and ranking from the students' first and final attempts. */
export function reportCard(students: StudentAttempts[]) {
  const perStudent = students.map(({ uid, uname, number, result }) => {
    const ofType = (type: number) => (result.length === 1 ? result : result.filter((entry) => entry.type === type));
    return { uid, uname, number: Number(number), first: ofType(1), final: ofType(2) };
  });
  const summary = (kind: 'first' | 'final') => {
    const results = perStudent.flatMap((student) => student[kind]);
    const stage: Bands = [0, 0, 0, 0, 0];
    for (const { scoreRate } of results) stage[bandOf(scoreRate, 100)]!++;
    const average = (field: 'score' | 'scoreRate') =>
      sum(results.map((result) => numeric(result[field]))) / (students.length || 1);
    return { stage, average: average('score'), averageRate: average('scoreRate') };
  };
  const first = summary('first');
  const final = summary('final');
  const list = rank(
    perStudent.map(({ first: firsts, final: finals, ...student }) => {
      const firstResult = firsts.at(-1);
      const finalResult = finals.at(-1);
      return {
        ...student,
        aeid: finalResult?.aeid ?? firstResult?.aeid,
        score: finalResult?.score ?? 0,
        scoreRate: finalResult?.scoreRate ?? 0,
        firstScore: firstResult?.score ?? 0,
        firstScoreRate: firstResult?.scoreRate ?? 0,
      };
    }),
  );
  return {
    firstAverage: first.average,
    firstAverageRate: first.averageRate,
    firstStage: first.stage,
    average: final.average,
    averageRate: final.averageRate,
    stage: final.stage,
    result: { list },
  };
}

/** Computes a class's average, ranking and score bands (relative to `fullScore`) for one test. */
export function correctReportCard(students: StudentResult[], fullScore: number) {
  const stage: Bands = [0, 0, 0, 0, 0];
  for (const { score } of students) stage[bandOf(Number(score), fullScore)]!++;
  const average = (field: 'score' | 'scoreRate') =>
    sum(students.map((student) => numeric(student[field]))) / (students.length || 1);
  const list = rank(
    students.map(({ uid, uname, number, aeid, score }) => ({
      uid,
      uname,
      number: Number(number),
      aeid,
      score: numeric(score),
    })),
  );
  return { stage, result: { list, average: average('score'), averageRate: average('scoreRate') } };
}
