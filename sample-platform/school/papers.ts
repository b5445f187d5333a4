import { exercisesFor, exerciseWith, scoreOf, type Exercise } from './exercises';
import type { SubjectID } from './subjects';

export const typeNames: Record<number, string> = {
  1: '单选题',
  2: '填空题',
  3: '问答题',
  4: '综合题',
  6: '多选题',
  7: '判断题',
  8: '完形填空',
  9: '双选题',
};

interface PaperSection {
  title: string;
  exercises: Exercise[];
  score: number;
}

export interface Paper {
  id: number;
  title: string;
  subheading?: string;
  notice?: string;
  subject: SubjectID;
  /** The time allowed for the paper. */
  minutes: number;
  sections: PaperSection[];
  score: number;
}

/** Builds a paper from exercises, with one section for each exercise type. */
export function paper(
  id: number,
  subject: SubjectID,
  title: string,
  exercises: Exercise[],
  rest: Partial<Pick<Paper, 'subheading' | 'notice' | 'minutes'>> = {},
): Paper {
  const names = [...new Set(exercises.map(({ type }) => typeNames[type]!))];
  const sections = names.map((name) => {
    const own = exercises.filter(({ type }) => typeNames[type] === name);
    return { title: name, exercises: own, score: own.reduce((sum, one) => sum + scoreOf(one), 0) };
  });
  return {
    id,
    subject,
    title,
    minutes: 40,
    ...rest,
    sections,
    score: sections.reduce((sum, { score }) => sum + score, 0),
  };
}

export const exercisesIn = ({ sections }: Paper) => sections.flatMap(({ exercises }) => exercises);
export const itemsIn = (one: Paper) =>
  exercisesIn(one).flatMap((exercise) => exercise.items.map((item) => ({ exercise, item })));

/** Numbers a paper's exercises. If an exercise has several items, each item gets its own number and the exercise's number is hidden. */
export function numbersOf(paper: Paper) {
  let last = 0;
  return new Map(
    exercisesIn(paper).map((exercise) => {
      const numbersItems = exercise.items.length > 1;
      const first = last + 1;
      last += numbersItems ? exercise.items.length : 1;
      return [
        exercise,
        { exerNo: String(first), hideExerNo: Number(numbersItems), itemNo: (index: number) => String(first + index) },
      ];
    }),
  );
}

/** Returns an exercise's number in a paper, or 0 if it isn't in it. */
export const numberIn = (of: Paper, exerciseID: number) =>
  Number([...numbersOf(of)].find(([{ id }]) => id === exerciseID)?.[1].exerNo ?? 0);

/**
 * Picks `length` exercises of a subject, up to half of them (rounded up) from `section`.
 * Each `turn` picks the next ones, and starts over at the end of the list.
 */
export function practise(
  gradeID: number,
  subject: SubjectID,
  section: string,
  turn: number,
  length: number,
): Exercise[] {
  const all = exercisesFor(gradeID, subject);
  const fitting = all.filter(({ point }) => point === section);
  const others = all.filter(({ point }) => point !== section);
  const next = (list: Exercise[], count: number) =>
    Array.from({ length: Math.min(count, list.length) }, (_, index) => list[(turn * count + index) % list.length]!);
  const first = next(fitting, Math.ceil(length / 2));
  return [...first, ...next(others, length - first.length)];
}

const these = (...ids: number[]) => ids.map((id) => exerciseWith(id)!);

/** The review paper that is available to all teachers. It has at least one exercise of each type. */
export const reviewPaper = paper(
  801,
  2,
  '八年级上学期期中综合练习',
  these(9101, 2002, 2008, 2006, 2010, 2005, 9102, 9103, 1003, 3001, 9104),
);

/** Adjusts the last item's score so that the exercises add up to `full`. */
function rounded(exercises: Exercise[], full: number): Exercise[] {
  const last = exercises.at(-1)!;
  const missing = full - exercises.reduce((sum, one) => sum + scoreOf(one), 0);
  const items = last.items.map((item, index) =>
    index === last.items.length - 1 ? { ...item, score: item.score + missing } : item,
  );
  return [...exercises.slice(0, -1), { ...last, items }];
}

/** The papers of the schools' midterm exams. */
export const examPapers = {
  juniorChinese: paper(
    811,
    1,
    '八年级语文期中试卷',
    rounded(these(...range(1006, 1016), 1001, 1002, 1004, 1005, 1003), 100),
    { minutes: 120 },
  ),
  juniorMath: paper(
    812,
    2,
    '八年级数学期中试卷',
    rounded(these(2001, 2002, 2003, 2005, 2006, 2007, 2008, 2010, 2004, 2013, 2022, 2009, 2012, 2011), 100),
    {
      minutes: 100,
      notice: '<p>1. 全卷满分 100 分，考试时间 100 分钟。<br>2. 解答题请写出必要的过程。</p>',
    },
  ),
  juniorEnglish: paper(813, 3, '八年级英语期中试卷', rounded(these(...range(3004, 3012), 3001, 3002, 3003), 70), {
    minutes: 90,
  }),
  juniorPhysics: paper(
    814,
    4,
    '八年级物理期中试卷',
    rounded(these(4001, 4008, 4002, 4003, 4004, 4007, ...range(4009, 4015), 4006, 4005), 90),
    { minutes: 70 },
  ),
  seniorChinese: paper(821, 1, '高一语文期中试卷', rounded(these(...range(1103, 1108), 1101, 1102), 50), {
    minutes: 150,
  }),
  seniorMath: paper(822, 2, '高一数学期中试卷', these(...range(2101, 2115)), { minutes: 120 }),
  seniorPhysics: paper(824, 4, '高一物理期中试卷', rounded(these(4101, ...range(4103, 4112), 4102), 70), {
    minutes: 75,
  }),
};

function range(first: number, last: number) {
  return Array.from({ length: last - first + 1 }, (_, index) => first + index);
}
