import type { StudyStep } from '../api';

/** The pictures of all pages in their order, each with the title of its page. */
export const slidesOf = ({ content: { review } }: StudyStep) => review.flatMap(({ title = '', url }) => url.map((picture) => ({ title, picture })));
