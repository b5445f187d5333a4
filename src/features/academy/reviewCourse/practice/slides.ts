import type { StudyStep } from '../api';

/** Returns the images of all pages in order, each with its page's title. */
export const slidesOf = ({ content: { review } }: StudyStep) => review.flatMap(({ title = '', url }) => url.map((picture) => ({ title, picture })));
