import { exercisesFor, type Exercise } from './exercises';
import { ItemKind } from './homework';
import { paper, practise, reviewPaper, type Paper } from './papers';
import { teacherWith } from './people';
import type { School } from './school';
import { textbooks, type SubjectID } from './subjects';

/** A resource that teachers can hand out, for one section of a textbook. */
export interface TeachingResource {
  id: number;
  type: number;
  title: string;
  subject: SubjectID;
  /** Ids of the textbook section and of its chapter. */
  tags: number[];
  author: number;
  url?: string;
  thumb?: string;
  exercise?: Exercise;
  paper?: Paper;
}

const [file, video, figure] = [
  '{origin}/files/guide.docx',
  '{origin}/files/lesson.mp4',
  '{origin}/files/figures/lesson.svg',
];
const exerciseKind = 6;
const courseKind = 27;

const all: TeachingResource[] = textbooks.flatMap(({ gradeID, subject, chapters }) =>
  chapters.flatMap((chapter) =>
    chapter.sections.flatMap((section) => {
      const author = 3001 + ((subject - 1) % 4);
      const of = (type: number, title: string, rest: Partial<TeachingResource>): TeachingResource => ({
        id: section.id * 100 + type,
        type,
        title: `${section.title} ${title}`,
        subject,
        tags: [section.id, chapter.id],
        author,
        ...rest,
      });
      const exercises = practise(gradeID, subject, section.title, 1, 5);
      return [
        // These lectures have the same ids as in the micro-lesson library.
        ...['概念讲解', '典型例题', '易错点辨析'].map((kind, index) =>
          of(ItemKind.lecture, kind, { id: section.id * 10 + index, url: video, thumb: figure }),
        ),
        of(ItemKind.video, '实景视频', { url: video, thumb: figure }),
        of(ItemKind.pictures, '图片集', { url: figure, thumb: figure }),
        of(ItemKind.audio, '朗读录音', { url: '{origin}/files/voice.mp3' }),
        of(ItemKind.slides, '课件', { url: file }),
        of(ItemKind.guide, '导学案', { url: file }),
        of(17, '教案', { url: file }),
        of(courseKind, '专题', { thumb: figure }),
        ...(exercises.length
          ? [
              of(ItemKind.paper, '练习', {
                paper: paper(section.id * 100 + ItemKind.paper, subject, `${section.title} 练习`, exercises),
              }),
            ]
          : []),
        ...exercisesFor(gradeID, subject)
          .filter(({ point }) => point === section.title)
          .map((exercise) => of(exerciseKind, '', { id: exercise.id, title: exercise.text, exercise })),
      ];
    }),
  ),
);

interface Shelf {
  /** Papers that teachers composed from exercises. */
  papers: Paper[];
  /** Each teacher's favourite resources, by teacher uid. An entry is a key from `keyOf`. */
  favourites: Record<number, string[]>;
}

export const teachingShelf = (school: School): Shelf =>
  school.feature('teachingShelf', () => ({ papers: [], favourites: {} }));

export const keyOf = ({ type, id }: { type: unknown; id: unknown }) => `${type}-${id}`;

/** Returns the resources of a type, limited to a chapter or section if `tag` is given. */
export const resourcesOf = (type: unknown, tag?: unknown) =>
  all.filter((one) => one.type === Number(type) && (!Number(tag) || one.tags.includes(Number(tag))));

export const resourceWith = (type: unknown, id: unknown) => all.find((one) => keyOf(one) === keyOf({ type, id }));

export const paperWith = (school: School, id: unknown): Paper | undefined =>
  [
    reviewPaper,
    ...teachingShelf(school).papers,
    ...[...school.sittings.values()].map((sitting) => sitting.paper),
    ...all.flatMap((one) => one.paper ?? []),
  ].find((one) => one.id === Number(id));

export const authorOf = ({ author }: TeachingResource) => teacherWith(author).name;
