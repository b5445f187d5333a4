import type { ID } from '@/core/requests';
import type { Textbook } from '@/features/school/textbooks/api';
import type { LessonPlan } from './api';

interface Place {
  textbookID: ID;
  tagID: ID;
}

/**
 * Finds the ids of a stored plan's textbook and chapter among the teacher's textbooks, because the plan
 * may have only their titles. Returns undefined unless there is exactly one match.
 */
export function placeOf({ subject, version, tags }: LessonPlan['attribute'], books: Textbook[]): Place | undefined {
  const path = tags.map(({ title }) => title);
  const places = books
    .filter((book) => book.subject === subject && book.version === version)
    .flatMap(({ id: textbookID, title, tag }) =>
      tag.filter((chapter) => chapter.title === path.at(-1)).map(({ id: tagID }) => ({ textbookID, tagID, title })),
    );
  const found = places.length > 1 ? places.filter(({ title }) => path.includes(title)) : places;
  return found.length === 1 ? { textbookID: found[0]!.textbookID, tagID: found[0]!.tagID } : undefined;
}
