/** `own` highlights the subject of a chart; `peers` is muted, for comparison values. Both have a contrast of at least 3:1. */
export const chartColors = {
  own: 'var(--chart-own)',
  peers: 'var(--chart-peers)',
};

/** Colours for categories of equal importance, such as causes or question types. Use them in this order. */
export const partColors = [1, 2, 3, 4, 5, 6].map((number) => `var(--chart-${number})`);
