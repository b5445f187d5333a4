import type { StudyStep } from '../api';

/** Returns the slides of a knowledge review step: every image of its pages, in order, with the page's title. */
export const slidesOf = ({ content: { review } }: StudyStep) =>
  review.flatMap(({ title = '', url }) => url.map((picture) => ({ title, picture })));
