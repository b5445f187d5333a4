import { sameId, type ID } from '@/core/requests';
import type { ScannedExercise, ScannedItem } from '@/device/plugins/scannedCard';
import { QuestionType } from '@/kits/questions/question/question';

const itemsOf = (exercises: ScannedExercise[], types: QuestionType[]) =>
  exercises.flatMap((exercise) => exercise.items.filter(({ type }) => types.includes(type)).map((item) => ({ exercise, item })));

const correctable = [QuestionType.single, QuestionType.multiple, QuestionType.judgement, QuestionType.cloze];

/** Whether marks were read that the parent should look over. */
export const hasChoices = (exercises: ScannedExercise[]) => itemsOf(exercises, [...correctable, QuestionType.double]).length > 0;

/** Printed on the cards in this way: after H comes K. */
const letters = 'ABCDEFGHK';

/** One line of marks to look over. */
export const markedItems = (exercises: ScannedExercise[]) => itemsOf(exercises, correctable).map(({ exercise, item }) => ({
  item,
  number: [QuestionType.comprehensive, QuestionType.cloze].includes(exercise.type) ? `${exercise.num}-${item.num}` : exercise.num,
  options: item.optionsIDs.map((id, index) => ({ id, letter: letters[index] ?? '' })),
}));

/** More marks than there can be answers. */
export const isInDoubt = ({ type, option }: ScannedItem) => type !== QuestionType.multiple && option.length > 1;

/** Puts a mark, or takes it away where several are possible. */
export function mark(item: ScannedItem, id: ID) {
  const others = item.option.filter((one) => !sameId(one, id));
  if (item.type !== QuestionType.multiple) item.option = [id];
  else item.option = others.length < item.option.length ? others : [...others, id];
}
