/** The one who is looked at stands out; those beside are quiet. The theme gives each a contrast of 3:1 and more. */
export const chartColors = {
  own: 'var(--chart-own)',
  peers: 'var(--chart-peers)',
};

/** For parts of equal weight, such as causes or kinds of questions, in this order. */
export const partColors = [1, 2, 3, 4, 5, 6].map((number) => `var(--chart-${number})`);
