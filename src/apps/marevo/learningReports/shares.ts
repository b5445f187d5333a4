import { partColors } from '@/ui/charts/chartColors';
import type { StudyReport } from './api';

export interface Share {
  name: string;
  value: number;
  color: string;
}

/** Returns `value` as a percentage of all shares, rounded first to one decimal and then to a whole number. */
export function percentOf(value: number, shares: Share[]) {
  const total = shares.reduce((sum, share) => sum + share.value, 0);
  return total ? Math.round(Math.round((value / total) * 1000) / 10) : 0;
}

type Answers = StudyReport['answerSituation'];
const [green, blue, orange, purple, red, grey] = partColors as [string, string, string, string, string, string];

const sum = <Entry extends { num: number }>(entries: Entry[], isMeant: (entry: Entry) => boolean) =>
  entries.filter(isMeant).reduce((total, { num }) => total + num, 0);

export const byRight = ({ answers }: Answers): Share[] => [
  { name: '正确', value: sum(answers, ({ isRight }) => isRight), color: green },
  { name: '错误', value: sum(answers, ({ isRight }) => !isRight), color: orange },
];

export const byDifficulty = ({ exerDiff }: Answers): Share[] => {
  const isEasy = ({ diff }: { diff: number }) => diff >= 1 && diff <= 3;
  const isMedium = ({ diff }: { diff: number }) => diff >= 4 && diff <= 6;
  return [
    { name: '简单题', value: sum(exerDiff, isEasy), color: blue },
    { name: '中等题', value: sum(exerDiff, isMedium), color: orange },
    { name: '难题', value: sum(exerDiff, (entry) => !isEasy(entry) && !isMedium(entry)), color: red },
  ];
};

/** Fixed colours, so that a question type looks the same in every report. */
const typeColors: Record<number, string> = { 1: blue, 2: purple, 3: red, 4: green, 6: grey, 7: orange };

/** Returns the chart slices by question type. A type without a fixed colour gets an unused colour. */
export function byType({ exerTypes }: Answers): Share[] {
  const free = partColors.filter((color) => !exerTypes.some(({ type }) => typeColors[type] === color));
  return exerTypes.map(({ type, typeName, num }) => ({
    name: typeName,
    value: num,
    color: typeColors[type] ?? free.shift() ?? grey,
  }));
}
