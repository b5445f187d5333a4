import type { ID } from '@/core/requests';
import type { Textbook } from '@/features/school/textbooks/api';
import type { LessonPlan } from './api';

interface Place {
  textbookID: ID;
  tagID: ID;
}

/**
 * Finds the textbook and chapter ids of a stored plan, which has only their titles. Returns
 * undefined unless exactly one of the teacher's textbooks matches.
 */
export function placeOf({ subject, version, tags }: LessonPlan['attribute'], books: Textbook[]): Place | undefined {
  const path = tags.map(({ title }) => title);
  const places = books.filter((book) => book.subject === subject && book.version === version)
    .flatMap(({ id: textbookID, title, tag }) => tag.filter((chapter) => chapter.title === path.at(-1)).map(({ id: tagID }) => ({ textbookID, tagID, title })));
  const found = places.length > 1 ? places.filter(({ title }) => path.includes(title)) : places;
  return found.length === 1 ? { textbookID: found[0]!.textbookID, tagID: found[0]!.tagID } : undefined;
}
