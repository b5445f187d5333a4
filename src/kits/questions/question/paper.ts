import type { ID } from '@/core/requests';
import { returnCNN } from '@/core/text/format';
import { typeNames, type QuestionType } from './question';

interface Numbered {
  exerNo?: ID | null;
}

/** The fields of an exercise that numbering needs. A paper's exercise list often has little more. */
export interface PaperExercise extends Numbered {
  id?: ID;
  hideExerNo?: ID | null;
  item?: Numbered[] | null;
}

export interface Topic<Exercise> {
  title?: string;
  exerNo?: ID | null;
  score?: ID;
  exercises?: Exercise[] | null;
}

/** One numbered cell of an answer card. It stands for an exercise, or for one item if the paper numbers the items. */
export interface CardEntry<Exercise> {
  number: string;
  exercise: Exercise;
  /** Index of the exercise in the whole paper. */
  index: number;
  /** Index of the item in its exercise. */
  itemIndex?: number;
}

export interface PaperSection<Exercise> {
  /** The section's number and title, e.g. "一、选择题". */
  heading: string;
  score?: ID;
  exercises: Exercise[];
  entries: CardEntry<Exercise>[];
}

const numberOf = ({ exerNo }: Numbered = {}) => (exerNo || exerNo === 0 ? String(exerNo) : '');

const itemsOf = ({ hideExerNo, item }: PaperExercise) => (Number(hideExerNo) === 1 ? (item ?? []) : []);

/** Returns an exercise's number in its paper: "3", or "2~4" if its items are numbered. */
export function exerciseNumber(exercise: PaperExercise, missing = '--') {
  const items = itemsOf(exercise);
  const shown = (numbered?: Numbered) => numberOf(numbered) || missing;
  return items.length ? `${shown(items[0])}~${shown(items.at(-1))}` : shown(exercise);
}

/**
 * Builds a paper's sections, each with its answer card entries. If an entry has no printed number, `count`
 * supplies one from the entry's position in the section and in the paper (both starting at 1).
 */
export function sectionsOf<Exercise extends PaperExercise>(
  topics: Topic<Exercise>[] | null | undefined,
  count: (inSection: number, inPaper: number) => ID = () => '--',
): PaperSection<Exercise>[] {
  let index = 0;
  let inPaper = 0;
  return (topics ?? []).map((topic, position) => {
    const exercises = topic.exercises ?? [];
    const entries: CardEntry<Exercise>[] = [];
    const add = (numbered: Numbered, entry: Omit<CardEntry<Exercise>, 'number'>) => {
      inPaper++;
      entries.push({ ...entry, number: numberOf(numbered) || String(count(entries.length + 1, inPaper)) });
    };
    for (const exercise of exercises) {
      const items = itemsOf(exercise);
      if (items.length) items.forEach((item, itemIndex) => add(item, { exercise, index, itemIndex }));
      else add(exercise, { exercise, index });
      index++;
    }
    const label = numberOf(topic) || `${returnCNN(position + 1)}、`;
    return { heading: `${label}${topic.title ?? ''}`, score: topic.score, exercises, entries };
  });
}

const typeOrder = [1, 6, 7, 2, 3, 4, 8, 9];

/** Groups a flat list of exercises into sections (`Topic`) by question type, omitting empty sections. */
export const topicsByType = <Exercise extends { type?: ID | QuestionType }>(exercises: Exercise[]): Topic<Exercise>[] =>
  typeOrder
    .map((type) => ({
      title: typeNames[type],
      exercises: exercises.filter((exercise) => Number(exercise.type) === type),
    }))
    .filter((topic) => topic.exercises.length);
