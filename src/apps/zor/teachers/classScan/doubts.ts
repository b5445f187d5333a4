import type { ScannedCard } from '@/device/plugins/scannedCard';
import { QuestionType } from '@/kits/questions/question/question';

const oneMark = [QuestionType.single, QuestionType.judgement];
const someMarks = [QuestionType.multiple, QuestionType.double];

/** True if a choice question was read with no mark, or with more marks than it allows. */
export const hasDoubtfulMarks = ({ exam }: ScannedCard) =>
  exam.exercises.some(({ items }) =>
    items.some(
      ({ type, option }) =>
        (oneMark.includes(type) && option.length !== 1) || (someMarks.includes(type) && !option.length),
    ),
  );
