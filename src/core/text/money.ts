/** Money helpers. The platforms count money in fen (1/100 yuan), and screens show it in yuan. */

/** Formats fen as yuan without trailing zeros: 5, 5.5. */
export const yuan = (fen: number) => String(fen / 100);

export const yuanWithCents = (fen: number) => (fen / 100).toFixed(2);

/** Formats fen as yuan with no decimals or with two: 15, 15.50. */
export const shortMoney = (fen: number) => (fen % 100 ? yuanWithCents(fen) : yuan(fen));

/** Formats fen as whole yuan, dropping the decimals; used for balances. */
export const wholeYuan = (fen: number) => String(Math.trunc(fen / 100));

/** Matches an amount in yuan: digits with at most two decimals. */
const amount = /^(\d*)(?:\.(\d{0,2}))?/;

/** Returns the leading part of the input that is a valid amount. Accepts a comma too, which some keyboards offer as the decimal point. */
export const amountPart = (typed: string) => typed.replace(/[,，。]/, '.').match(amount)![0];

/** Converts a typed amount in yuan to fen without floating-point maths. Returns 0 for invalid input. */
export function toFen(typed: string) {
  const [all, whole = '', cents = ''] = typed.match(amount)!;
  return all === typed ? Number(whole + cents.padEnd(2, '0')) : 0;
}
