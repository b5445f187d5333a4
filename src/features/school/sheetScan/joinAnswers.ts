import type { ScannedExercise, ScannedItem } from '@/device/plugins/scannedCard';
import { QuestionType } from '@/kits/questions/question/question';

type Fragment = ScannedItem['answers'][number] & {
  /** Set if the answer spans several cards: 1 if some of its fragments are missing, 0 if all were scanned. */
  subjectiveAppend?: 0 | 1;
};

type JoinedItem = Partial<Omit<ScannedItem, 'answers'>> &
  Pick<ScannedItem, 'type'> & { answers?: Fragment[]; subjectiveHandle?: 0 | 1 };
export type JoinedExercise = Omit<ScannedExercise, 'items' | 'num'> & {
  items: JoinedItem[];
  /** 1 if some of the exercise's items are on cards that were not scanned. */
  itemHandle?: 1;
};

export const isWritten = ({ type }: { type: number }) =>
  [QuestionType.fillIn, QuestionType.answer, QuestionType.comprehensive].includes(type);

/** True if the answer is an image file on the phone, not yet uploaded. */
export const isLocal = (answer: string) => answer.includes('file://');

/** If an answer spans several cards, appends its later fragments to its first fragment. */
function joinFragments(items: JoinedItem[]) {
  const firsts = new Map<string, { fragment: Fragment; count: number }>();
  for (const item of items) {
    item.answers = item.answers?.filter((fragment) => {
      if (!fragment.answer) return true;
      const first = firsts.get(String(fragment.subjectiveID));
      if (!first) {
        firsts.set(String(fragment.subjectiveID), { fragment, count: 1 });
        return true;
      }
      first.fragment.answer += fragment.answer;
      first.count++;
      return false;
    });
  }
  for (const { fragment, count } of firsts.values()) {
    if (fragment.total > 1) fragment.subjectiveAppend = count < fragment.total ? 1 : 0;
  }
  for (const item of items) {
    const states = (item.answers ?? []).flatMap(({ subjectiveAppend }) => subjectiveAppend ?? []);
    if (states.length) item.subjectiveHandle = states.includes(1) ? 1 : 0;
  }
}

function joinExercises(exercises: JoinedExercise[]) {
  const joined = new Map<string, JoinedExercise>();
  for (const exercise of exercises) {
    const first = joined.get(String(exercise.exerciseID));
    if (first) first.items.push(...exercise.items);
    else joined.set(String(exercise.exerciseID), exercise);
  }
  return [...joined.values()];
}

/** Removes the fields that only the scanner and the screens need, and drops written items without an answer. */
function strip({
  num: _num,
  optionsnum: _count,
  optionsIDs: _ids,
  option,
  answers,
  ...item
}: JoinedItem): JoinedItem[] {
  if (!isWritten(item)) return [{ ...item, option }];
  return answers?.length ? [{ ...item, answers }] : [];
}

/**
 * Merges the exercises from all scanned cards of a paper and converts them to the
 * platform's format. `scanned` must be in page order, and is not modified.
 */
export function joinAnswers(scanned: ScannedExercise[]): JoinedExercise[] {
  const copies: JoinedExercise[] = scanned.map(({ num: _num, items, ...exercise }) => ({
    ...exercise,
    items: items.map((item) => ({ ...item, answers: item.answers?.map((fragment) => ({ ...fragment })) })),
  }));
  joinFragments(copies.flatMap(({ items }) => items.filter(isWritten)));
  return joinExercises(copies)
    .map((exercise) => ({
      ...exercise,
      ...(exercise.itemCount && exercise.itemCount > exercise.items.length && { itemHandle: 1 as const }),
      items: exercise.items.flatMap(strip),
    }))
    .filter(({ items }) => items.length);
}
