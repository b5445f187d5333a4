import type { SampleChild } from './people';
import { practise } from './papers';
import type { School } from './school';
import { textbookOf, type Textbook } from './subjects';
import { at, day } from './time';

/** A knowledge point of a textbook course. It has three levels, and the pupil earns a star for each. */
export interface CoursePoint {
  id: number;
  name: string;
  isFree: boolean;
  stars: number;
  coin: number;
}

export interface CourseChapter {
  id: number;
  name: string;
  sections: { id: number; name: string; points: CoursePoint[] }[];
  /** The best result of the unit challenge in percent. Absent until it has been taken. */
  challengeRate?: number;
}

export interface TextbookCourse {
  id: number;
  book: Textbook;
  /** The time when the purchase expires. Absent if the course was never bought. */
  expires?: number;
  chapters: CourseChapter[];
}

/** A prepaid card that unlocks a textbook course. */
interface PayCard {
  cardID: string;
  /** How long the card lasts: 0 a year, 1 a month, 2 the number of `days`. */
  cardTypeID: number;
  days: number;
  activeTime: number;
  /** The courses that this card has unlocked, each with its expiry time. */
  spentOn: { course: number; end: number }[];
}

/** A knowledge point of the mathematics course that can be practised on its own. */
export interface TagPoint {
  id: number;
  name: string;
  /** The score rate of the last practice in percent. Absent if never practised. */
  rate?: number;
}

interface Study {
  courses: TextbookCourse[];
  cards: PayCard[];
  tags: { id: number; name: string; groups: { id: number; name: string; points: TagPoint[] }[] }[];
}

const [chinese, mathematics, english] = [1, 2, 3] as const;
const tasks = ['概念理解', '典型例题', '综合应用'];

/** Builds a course from the book's last three chapters. With `hasBegun`, the first is finished and the second in progress. */
function chaptersOf(book: Textbook, hasBegun: boolean): CourseChapter[] {
  let place = 0;
  return book.chapters.slice(-3).map((chapter, index) => ({
    id: chapter.id,
    name: chapter.title,
    challengeRate: hasBegun && index === 0 ? 88 : undefined,
    sections: chapter.sections.map(({ id, title }) => ({
      id,
      name: title,
      points: tasks.map((task, step) => {
        const stars = hasBegun ? Math.max(0, Math.min(3, 9 - place++)) : 0;
        return { id: id * 10 + step + 1, name: `${title}：${task}`, isFree: index === 0, stars, coin: stars * 5 };
      }),
    })),
  }));
}

function tagsOf(book: Textbook, hasBegun: boolean): Study['tags'] {
  const rates = hasBegun ? [90, 60, 80, undefined, 40] : [];
  let place = 0;
  return book.chapters.map(({ id, title, sections }) => ({
    id,
    name: title.replace(/^第.+?\s/, ''),
    groups: sections.map((section) => ({
      id: section.id,
      name: section.title,
      points: tasks.slice(0, 2).map((task, step) => ({
        id: section.id * 10 + step + 1,
        name: `${section.title}${task}`,
        rate: rates[place++],
      })),
    })),
  }));
}

function begin({ uid, gradeID }: SampleChild, hasBegun: boolean): Study {
  const book = textbookOf(gradeID, mathematics);
  if (!book) return { courses: [], cards: [], tags: [] };
  const [course, ended] = [uid * 10 + 1, uid * 10 + 2];
  const language = (textbookOf(gradeID, english) ?? textbookOf(gradeID, chinese))!;
  return {
    courses: hasBegun
      ? [
          { id: course, book, expires: at(90), chapters: chaptersOf(book, true) },
          { id: ended, book: language, expires: at(-10), chapters: chaptersOf(language, false) },
        ]
      : [],
    cards: [
      { cardID: `NK${uid}01`, cardTypeID: 0, days: 365, activeTime: at(-10), spentOn: [] },
      {
        cardID: `YK${uid}02`,
        cardTypeID: 1,
        days: 30,
        activeTime: at(-40),
        spentOn: [{ course: ended, end: at(-10) }],
      },
    ],
    tags: tagsOf(book, hasBegun),
  };
}

/** Returns the textbook courses, prepaid cards and knowledge points of the pupil with this academy uid. */
export function studyOf(school: School, uid: number): Study {
  const child = school.children.find((one) => one.uid === uid)!;
  const { joined = [], evaluations = [] } = school.learning[uid] ?? {};
  // A pupil who has only just joined has no course yet, and must choose a textbook first.
  const hasBegun = joined.includes('syncCourse') && evaluations.length > 0;
  return school.feature(`textbookCourse-${uid}`, () => begin(child, hasBegun));
}

export function addCourse(school: School, uid: number, book: Textbook) {
  const { courses } = studyOf(school, uid);
  const course: TextbookCourse = { id: uid * 10 + courses.length + 1, book, chapters: chaptersOf(book, false) };
  courses.push(course);
  return course;
}

/** Returns the five exercises of a knowledge point at a level from 1 to 3. */
export const exercisesAt = ({ book }: TextbookCourse, point: CoursePoint, level: number) =>
  practise(book.gradeID, book.subject, point.name.split('：')[0]!, level, 5);

const courseWith = (school: School, uid: number, id: unknown) =>
  studyOf(school, uid).courses.find((course) => course.id === Number(id));

/** Returns a course's purchase status: 0 never bought, 1 valid, 2 expired. */
export function statusOf({ expires }: TextbookCourse) {
  if (!expires) return 0;
  return expires > Date.now() ? 1 : 2;
}

export function courseStatus({
  school,
  asker,
  params,
}: {
  school: School;
  asker: number;
  params: Record<string, unknown>;
}) {
  const course = courseWith(school, asker, params.teachCourseID);
  return { status: course ? statusOf(course) : 0 };
}

/** Unlocks a course or extends it by `days`. Returns the new expiry time. */
export function prolong(course: TextbookCourse, days: number) {
  course.expires = Math.max(course.expires ?? 0, Date.now()) + days * day;
  return course.expires;
}

export const pointsIn = ({ sections }: CourseChapter) => sections.flatMap(({ points }) => points);

/** Finds a chapter and its course. `id` may be that of the chapter, or of one of its sections or knowledge points. */
export function placeOf(school: School, uid: number, id: unknown) {
  for (const course of studyOf(school, uid).courses) {
    const chapter = course.chapters.find((one) =>
      [one.id, ...one.sections.map((section) => section.id), ...pointsIn(one).map((point) => point.id)].includes(
        Number(id),
      ),
    );
    if (chapter) return { course, chapter };
  }
  return undefined;
}

/** Returns the chapter's first knowledge point with fewer than three stars, or undefined if only the unit challenge is left. */
export const nextPoint = (chapter: CourseChapter) => pointsIn(chapter).find(({ stars }) => stars < 3);
