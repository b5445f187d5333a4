import type { ScannedExercise, ScannedItem } from '@/device/plugins/scannedCard';
import { QuestionType } from '@/kits/questions/question/question';

type Digit = number | null;

const written = [QuestionType.fillIn, QuestionType.answer, QuestionType.comprehensive];

/** True if an empty box follows a digit, as in "1 _ 5". The last box holds the tenths and may be left empty. */
const hasGap = (digits: Digit[]) =>
  digits.slice(0, -2).some((digit, place) => digit !== null && digits[place + 1] === null);

function valueOf(digits: Digit[]) {
  const tenths = digits.at(-1) ?? 0;
  const whole = digits.slice(0, -1).reduce<number>((sum, digit) => sum * 10 + (digit ?? 0), 0);
  return tenths ? `${whole}.${tenths}` : whole;
}

const labelOf = ({ type, num }: ScannedExercise, item: ScannedItem) =>
  type === QuestionType.comprehensive ? `${num}-${item.num}` : num;

/**
 * Reads the handwritten score boxes beside written answers and stores the scores on the items. A score that is
 * unreadable or above full marks is not stored; the numbers of those questions are returned.
 */
export function readScores(exercises: ScannedExercise[], scoredBy: 'sScore' | 'tScore' = 'sScore') {
  const unclear: string[] = [];
  const tooHigh: string[] = [];
  for (const exercise of exercises) {
    if (!written.includes(exercise.type)) continue;
    for (const item of exercise.items) {
      const digits = item.numList ?? [];
      if (digits.length < 2 || digits.length > 4) continue;
      const score = valueOf(digits);
      if (hasGap(digits)) unclear.push(labelOf(exercise, item));
      else if (Number(score) > item.itemScore) tooHigh.push(labelOf(exercise, item));
      else item[scoredBy] = score;
    }
  }
  return { unclear, tooHigh };
}

/** Builds the warning about unreadable or too high scores; empty if there are none. */
export function scoreWarning({ unclear, tooHigh }: ReturnType<typeof readScores>) {
  const name = (labels: string[]) => labels.map((label) => `第${label}题`).join('、');
  if (!unclear.length && !tooHigh.length) return '';
  return [
    unclear.length && `${name(unclear)}分数填写有误，`,
    tooHigh.length && `${name(tooHigh)}填写分值超过满分值，`,
    '题目将被视为未评分，请在提交答题卡后到【批改主观题】模块修改分数',
  ]
    .filter(Boolean)
    .join('');
}
