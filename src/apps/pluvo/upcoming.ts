/**
 * States that are still to be built; they show the "not there yet" page. A new
 * feature takes its rows from here.
 */
const states = {
  'single.otherLogin': '/otherLogin?outsideHost&title',
} as const;

export const upcoming = { states, screens: {} };
