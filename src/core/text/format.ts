import { useAppProfile } from '../profile';

/** Caps a percentage at 100; a missing one counts as 0. */
export const returnLT100 = (rate?: number) => (rate ? Math.min(rate, 100) : 0);

/** Formats a percentage (0 to 100) with at most one decimal ("83.3%"), or with none if the profile has `hasWholeRates`. */
export function percentText(percent?: number) {
  const parts = useAppProfile().hasWholeRates ? 1 : 10;
  return `${Math.round(returnLT100(percent) * parts) / parts}%`;
}

const chineseDigits = '〇一二三四五六七八九';

/** Writes a number digit by digit in Chinese: 10 becomes "一〇". */
export const returnCNN = (number: number) => String(number).replace(/\d/g, (digit) => chineseDigits[Number(digit)]!);
