/** The platforms count money in whole fen, a hundredth of a yuan; screens write it in yuan. */

/** As short as it can be: 5, 5.5. */
export const yuan = (fen: number) => String(fen / 100);

export const yuanWithCents = (fen: number) => (fen / 100).toFixed(2);

/** Whole yuan as they are, others with both decimals: 15, 15.50. */
export const shortMoney = (fen: number) => (fen % 100 ? yuanWithCents(fen) : yuan(fen));

/** The full yuan, as a balance counts them. */
export const wholeYuan = (fen: number) => String(Math.trunc(fen / 100));

/** What may stand in a field for an amount in yuan: digits, with at most two decimals. */
const amount = /^(\d*)(?:\.(\d{0,2}))?/;

/** The typed text up to where it stops being an amount. Some keyboards offer a comma for the point. */
export const amountPart = (typed: string) => typed.replace(/[,，。]/, '.').match(amount)![0];

/** A typed amount in fen, read digit by digit; 0 for what is none. */
export function toFen(typed: string) {
  const [all, whole = '', cents = ''] = typed.match(amount)!;
  return all === typed ? Number(whole + cents.padEnd(2, '0')) : 0;
}
