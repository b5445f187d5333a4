/**
 * States that are still to be built; they show the "not there yet" page. A new
 * feature takes its rows from here.
 */
const states = {
  'single.otherLogin': '/otherLogin?outsideHost&title',
  'main.studyPlan': '/studyPlan?scheduleID&aeid&type',
} as const;

const uncached = [
  'main.studyPlan',
];

export const upcoming = { states, screens: {}, uncached };
