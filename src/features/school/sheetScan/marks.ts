import { sameId, type ID } from '@/core/requests';
import type { ScannedExercise, ScannedItem } from '@/device/plugins/scannedCard';
import { QuestionType } from '@/kits/questions/question/question';
import { sheetScanOptions } from './options';

const itemsOf = (exercises: ScannedExercise[], types: QuestionType[]) =>
  exercises.flatMap((exercise) =>
    exercise.items.filter(({ type }) => types.includes(type)).map((item) => ({ exercise, item })),
  );

const correctable = [QuestionType.single, QuestionType.multiple, QuestionType.judgement, QuestionType.cloze];
const corrected = () => [...correctable, ...(sheetScanOptions.chosen.correctsDoubles ? [QuestionType.double] : [])];

/** True if the exercises include choice items. The user should then check that the filled-in options were recognised correctly. */
export const hasChoices = (exercises: ScannedExercise[]) =>
  itemsOf(exercises, [...correctable, QuestionType.double]).length > 0;

/** Returns one row for each choice item that the user can correct. */
export const markedItems = (exercises: ScannedExercise[]) =>
  itemsOf(exercises, corrected()).map(({ exercise, item }) => ({
    item,
    number: [QuestionType.comprehensive, QuestionType.cloze].includes(exercise.type)
      ? `${exercise.num}-${item.num}`
      : exercise.num,
    options: item.optionsIDs.map((id, index) => ({ id, letter: sheetScanOptions.chosen.letters[index] ?? '' })),
  }));

const mostMarks = { [QuestionType.multiple]: Infinity, [QuestionType.double]: 2 } as Partial<
  Record<QuestionType, number>
>;
const mostOf = ({ type }: ScannedItem) => mostMarks[type as QuestionType] ?? 1;

/** True if more options are marked than the item's type allows. */
export const isInDoubt = (item: ScannedItem) => item.option.length > mostOf(item);

/** Selects an option, or toggles it if the item allows several. Returns false if no further option can be selected. */
export function mark(item: ScannedItem, id: ID) {
  const others = item.option.filter((one) => !sameId(one, id));
  const most = mostOf(item);
  if (most === 1) item.option = [id];
  else if (others.length < item.option.length) item.option = others;
  else if (others.length < most) item.option = [...others, id];
  else return false;
  return true;
}
