import { subjects, textbooks, textbookOf } from './subjects';
import { minute } from './time';
import { teacherWith } from './people';
import type { School } from './school';

/** A short video about one section of a textbook. */
export interface MicroLesson {
  id: number;
  title: string;
  /** Ids of the textbook section and of its chapter. */
  tags: number[];
  author: number;
  schoolTypeID: number;
  /** Length of the video, in seconds. */
  duration: number;
  playNum: number;
  collectNum: number;
  praiseNum: number;
  /** Viewers' ratings, each from 1 to 5. */
  marks: number[];
}

const kinds = ['概念讲解', '典型例题', '易错点辨析', '方法小结', '课后练习讲评', '思维拓展'];

const lessons = (): MicroLesson[] =>
  textbooks.flatMap((book) =>
    book.chapters.flatMap((chapter) =>
      chapter.sections.flatMap((section, position) =>
        kinds.map((kind, index) => ({
          id: section.id * 10 + index,
          title: `${section.title}：${kind}`,
          tags: [section.id, chapter.id],
          author: 3001 + ((section.id + index) % 4),
          schoolTypeID: stageOf(book.gradeID),
          duration: (5 * minute) / 1000 + index * 47,
          playNum: 1280 - position * 300 - index * 97,
          collectNum: 86 - index * 11,
          praiseNum: 132 - index * 17,
          marks: [5, 4, 5],
        })),
      ),
    ),
  );

/** Returns the school stage of a grade: 1 primary, 2 junior, 3 senior. */
export const stageOf = (gradeID: number) => (gradeID > 9 ? 3 : gradeID > 6 ? 2 : 1);

/** One user's data in the micro-lesson library. Lists have the latest entry first. */
interface Shelf {
  /** The school stages whose micro-lessons this user may watch: 1 primary, 2 junior, 3 senior. */
  stages: number[];
  /** Ids of the textbooks that the user has added. */
  books: number[];
  favorites: number[];
  watched: number[];
  praised: number[];
}

export const library = (school: School) =>
  school.feature('microLessons', () => ({ lessons: lessons(), shelves: {} as Record<number, Shelf> }));

export function shelfOf(school: School, owner: number): Shelf {
  // Pupils, teachers and parent 1001 start with textbooks; the other parents have none.
  const firstBooks = owner === 1001 || owner > 2000 ? [textbookOf(8, 2)!.id, textbookOf(8, 4)!.id] : [];
  const first = library(school)
    .lessons.filter(({ tags }) => tags.some((tag) => String(tag).startsWith(String(firstBooks[0]))))
    .slice(3, 6)
    .map(({ id }) => id);
  return (library(school).shelves[owner] ??= {
    books: firstBooks,
    favorites: first,
    watched: [...first],
    praised: [],
    stages: [2],
  });
}

export const lessonReply = ({ id, title, author, schoolTypeID, duration, playNum }: MicroLesson) => ({
  id,
  title,
  schoolTypeID,
  thumb: '{origin}/files/figures/lesson.svg',
  author: teacherWith(author).name,
  duration,
  playNum,
});

/** Formats a textbook for the academy's reply: a flat `tag` list with each chapter followed by its sections. */
export const bookReply = ({ id, title, subject, chapters }: (typeof textbooks)[number]) => ({
  id,
  title,
  subject: subjects[subject],
  version: '人教版',
  hasEbook: Number(subject !== 4),
  tag: chapters.flatMap((chapter) => [
    { id: chapter.id, title: chapter.title, level: 2 },
    ...chapter.sections.map((section) => ({ ...section, level: 3 })),
  ]),
});
