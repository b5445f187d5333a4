import { sameId, type ID } from '@/core/requests';

/** One item of an answered exercise. */
export interface ScoredItem {
  exerciseID: ID;
  /** The kind of question, as the paper names it. */
  typeName: string;
  /** The item's score, in percent of its full marks. */
  scoreRate: number;
  isRight: boolean;
}

export interface TypeScore {
  name: string;
  /** Number of exercises with all items right, out of `total`. */
  right: number;
  total: number;
  /** The average score of these exercises, in percent of full marks. */
  rate: number;
}

const mean = (values: number[]) =>
  Math.round((values.reduce((sum, value) => sum + value, 0) / values.length) * 10) / 10;

/** Computes the results by question type. Each exercise counts once, however many items it has. */
export function typeScoresOf(items: ScoredItem[]): TypeScore[] {
  const ids = [...new Set(items.map(({ exerciseID }) => String(exerciseID)))].sort(
    (one, other) => Number(one) - Number(other),
  );
  const exercises = ids.map((id) => {
    const own = items.filter(({ exerciseID }) => sameId(exerciseID, id));
    return {
      name: own[0]!.typeName,
      isRight: own.every(({ isRight }) => isRight),
      rate: mean(own.map(({ scoreRate }) => scoreRate)),
    };
  });
  return [...new Set(exercises.map(({ name }) => name))].filter(Boolean).map((name) => {
    const own = exercises.filter((exercise) => exercise.name === name);
    return {
      name,
      right: own.filter(({ isRight }) => isRight).length,
      total: own.length,
      rate: mean(own.map(({ rate }) => rate)),
    };
  });
}
