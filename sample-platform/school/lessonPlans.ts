import { Scene, type Sitting } from './answers';
import { classWith } from './classes';
import type { Exercise } from './exercises';
import type { Lesson } from './lessons';
import { exercisesIn, paper, practise } from './papers';
import type { School } from './school';
import { minute } from './time';

/** A step of a lesson plan. `type` is the platform's code for the kind of step. */
export interface PlanStep {
  id: number;
  type: number;
  /** Start of the step, in minutes after the lesson begins. */
  begin: number;
  resources: PlanResource[];
}

export interface PlanResource {
  id: number;
  type: number;
  title: string;
  url?: string;
  thumb?: string;
  /** The HTML of a text resource. */
  text?: string;
  exercise?: Exercise;
  practice?: Sitting;
}

const figure = '{origin}/files/figures/lesson.svg';

/** Returns the questions that were discussed in a lesson, as a `Sitting`. They are not graded, and only earn participation points. */
export function questionsIn({ id, classID, subject, section, start, end }: Lesson): Sitting {
  const { gradeID } = classWith(classID)!;
  const own = id * 10 + 5;
  return {
    id: own,
    scene: Scene.practice,
    classID,
    title: section,
    given: start,
    due: end,
    paper: paper(own, subject, section, practise(gradeID, subject, section, id, 2)),
  };
}

/** Returns the steps of a lesson's plan, in the order in which they were taught. */
export function planOf(lesson: Lesson): PlanStep[] {
  const { id, section, practice } = lesson;
  const resource = (no: number, type: number, title: string, rest: Partial<PlanResource> = {}): PlanResource => ({
    id: id * 100 + no,
    type,
    title,
    ...rest,
  });
  const video = { url: '{origin}/files/lesson.mp4', thumb: figure };
  const [talk, explore] = exercisesIn(questionsIn(lesson).paper);
  const steps: (Omit<PlanStep, 'id'> | undefined)[] = [
    {
      type: 2,
      begin: 0,
      resources: [
        resource(1, 49, '', { text: `<p>今天我们一起学习“${section}”。想一想：生活中哪里见过它？</p>` }),
        resource(2, 25, `走进${section}`, video),
      ],
    },
    {
      type: 3,
      begin: 5,
      resources: [
        resource(3, 18, `${section} 课件`, { url: '{origin}/files/guide.docx' }),
        resource(4, 26, `${section} 重点讲解`, video),
      ],
    },
    talk && {
      type: 5,
      begin: 16,
      resources: [
        resource(5, 37, '课堂板书', { url: '{origin}/files/album/prize.svg', thumb: figure }),
        resource(6, 6, talk.text, { exercise: talk }),
      ],
    },
    practice && { type: 4, begin: 25, resources: [resource(7, 7, practice.title, { practice })] },
    explore && !practice
      ? {
          type: 7,
          begin: 25,
          resources: [
            resource(8, 49, '', { text: '<p>四人一组讨论，然后请一位同学发言。</p>' }),
            resource(9, 6, explore.text, { exercise: explore }),
          ],
        }
      : undefined,
    { type: 6, begin: 38, resources: [resource(10, 30, `${section} 知识梳理`, { url: '{origin}/files/guide.docx' })] },
  ];
  return steps.filter((step) => step !== undefined).map((step) => ({ ...step, id: id * 10 + step.type }));
}

/** Returns the log of the teacher's actions in a lesson: showing each planned resource, going over a class test, and assigning homework. */
export function operationsIn(school: School, lesson: Lesson) {
  const planned = planOf(lesson).flatMap(({ id, type, begin, resources }) =>
    resources.map((resource, index) => ({
      prepareItemTypeID: type,
      prepareItemID: id,
      start: lesson.start + begin * minute + index * 47_000,
      type: resource.type,
      value: resource.id,
    })),
  );
  const handOut = (type: number, kind: number, value: number | undefined, begin: number) =>
    value === undefined
      ? []
      : [
          {
            prepareItemTypeID: type,
            prepareItemID: lesson.id * 10 + type,
            start: lesson.start + begin * minute,
            type: kind,
            value,
          },
        ];
  const test = school.classTests.find(
    ({ sitting, subject }) =>
      sitting.classID === lesson.classID && subject === lesson.subject && sitting.due < lesson.start,
  );
  const homework =
    school.homework.find(({ id }) => id === lesson.id + 1_000_000) ??
    school.homework.find(({ classID, subject }) => classID === lesson.classID && subject === lesson.subject);
  const goneOver = handOut(9, 105, test?.id, 41).map((operation) => ({ ...operation, examID: test!.sitting.paper.id }));
  return [...planned, ...goneOver, ...handOut(8, 104, homework?.id, 43)];
}
