import { Scene } from './answers';
import { planOf, type PlanStep } from './lessonPlans';
import type { Lesson } from './lessons';
import { paper, practise } from './papers';
import { classes } from './classes';
import type { School } from './school';
import { subjects, textbooks, type SubjectID } from './subjects';
import { day } from './time';

/** A lesson plan. The plan of a lesson that was held has that lesson's id. */
export interface LessonPlan {
  id: number;
  title: string;
  period: number;
  kind: string;
  subject: SubjectID;
  /** Ids of the textbook section that the plan covers, and of its chapter. */
  tags: number[];
  /** The teacher's uid. Absent for the platform's own plans. */
  author?: number;
  modified: number;
  steps: () => PlanStep[];
  /** The content, if the plan was written in the app. */
  written?: WrittenPlan;
}

interface Listed {
  type: string;
  id: string;
  title: string;
}

/** A plan as the app's editor sends it. */
export interface WrittenPlan {
  id?: string;
  textbookID?: string;
  tagID?: string;
  name: string;
  description: string;
  preview: Listed[];
  class: Listed[];
  review: Listed[];
  blackboard: { text: string }[];
}

const places = textbooks.flatMap((book) =>
  book.chapters.flatMap((chapter) => chapter.sections.map((section) => ({ book, chapter, section }))),
);

const placeOf = (tag: unknown) => places.find(({ chapter, section }) => [chapter.id, section.id].includes(Number(tag)));

function planned(lesson: Lesson): LessonPlan {
  const { id, title, period, kind, subject, section, teacher, start } = lesson;
  const place = places.find((one) => one.section.title === section && one.book.subject === subject);
  return {
    id,
    title,
    period: period > 4 ? 2 : 1,
    kind,
    subject,
    tags: place ? [place.section.id, place.chapter.id] : [],
    author: teacher,
    modified: start - day,
    steps: () => planOf(lesson),
  };
}

/** The platform's own recommended plans, one for each textbook section. */
const recommended: LessonPlan[] = places.flatMap(({ book, chapter, section }) => {
  const schoolClass = classes.find(({ gradeID }) => gradeID === book.gradeID);
  if (!schoolClass) return [];
  const id = 7_000_000_000 + section.id;
  const title = `${section.title} 精品教案`;
  const lesson: Lesson = {
    id,
    classID: schoolClass.id,
    subject: book.subject,
    teacher: 0,
    title,
    section: section.title,
    kind: '新授课',
    period: 1,
    start: 0,
    end: 0,
    practice: {
      id,
      scene: Scene.practice,
      classID: schoolClass.id,
      title: `${section.title} 堂练`,
      given: 0,
      due: 0,
      paper: paper(
        id,
        book.subject,
        `${section.title} 堂练`,
        practise(book.gradeID, book.subject, section.title, 1, 3),
      ),
    },
  };
  return [
    {
      id,
      title,
      period: 1,
      kind: '新授课',
      subject: book.subject,
      tags: [section.id, chapter.id],
      modified: Date.now() - 60 * day,
      steps: () => planOf(lesson),
    },
  ];
});

interface PlanShelf {
  written: { id: number; author: number; modified: number; plan: WrittenPlan }[];
  deleted: number[];
  favourites: { uid: number; plan: number; date: number }[];
}

export const planShelf = (school: School): PlanShelf =>
  school.feature('planShelf', () => ({ written: [], deleted: [], favourites: [] }));

/** Returns all plans that are not deleted: those written in the app, those of held lessons, then the recommended ones. */
export function allPlans(school: School): LessonPlan[] {
  const { written, deleted } = planShelf(school);
  const own = written.map(({ id, author, modified, plan }): LessonPlan => {
    const place = placeOf(plan.tagID);
    return {
      id,
      author,
      modified,
      written: plan,
      title: plan.name,
      period: 1,
      kind: '新授课',
      subject: place?.book.subject ?? 2,
      steps: () => [],
      tags: place ? [Number(plan.tagID), place.chapter.id] : [],
    };
  });
  return [...own, ...school.lessons.map(planned), ...recommended].filter(({ id }) => !deleted.includes(id));
}

export const planWith = (school: School, id: unknown) => allPlans(school).find((plan) => plan.id === Number(id));

/** Returns a plan's subject name, textbook edition, and path of chapter and section. */
export const attributeOf = ({ subject, tags }: LessonPlan) => {
  const place = placeOf(tags[0]);
  const path = place ? [place.chapter, place.section].slice(0, tags[0] === place.chapter.id ? 1 : 2) : [];
  return {
    subject: subjects[subject],
    version: '人教版',
    tags: path.map(({ id, title }, index) => ({ id, level: index + 1, title })),
  };
};
