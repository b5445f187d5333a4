/**
 * Series colours: `own` for the pupil or class that the chart is about, `peers` (muted) for the values it is compared with.
 * Both have a contrast of at least 3:1 to the background.
 */
export const chartColors = {
  own: 'var(--chart-own)',
  peers: 'var(--chart-peers)',
};

/** Colours for categories of equal importance, such as causes or question types. Use them in this order. */
export const partColors = [1, 2, 3, 4, 5, 6].map((number) => `var(--chart-${number})`);
