import type { SubjectID } from '../subjects';

export const enum ExerciseType {
  single = 1,
  blanks,
  question,
  comprehensive,
  multiple = 6,
  judgement,
  cloze,
  double,
}

interface Option {
  id: number;
  text: string;
  isRight: boolean;
}

/** A blank or sub-question of an item that is answered in writing. */
interface WrittenQuestion {
  id: number;
  /** The reference answer. */
  reference: string;
  /** Typical wrong answers, the half-right ones first. */
  slips: string[];
}

export interface Item {
  id: number;
  type: ExerciseType;
  text: string;
  score: number;
  /** The choices. Empty for items that are answered in writing. */
  options: Option[];
  questions: WrittenQuestion[];
  idea?: string;
  analysis?: string;
  /** URL of a video that explains the solution hint in `idea`. */
  ideaVideo?: string;
}

export interface Exercise {
  id: number;
  subject: SubjectID;
  type: ExerciseType;
  gradeID: number;
  /** The knowledge point that the exercise practises, given as the title of a textbook section. */
  point: string;
  /** Difficulty, from 1 (easy) to 10. */
  difficulty: number;
  text: string;
  items: Item[];
}

/*
 * Optional extras of an item, for the exercise builders below. In the builders' arguments, a leading `√`
 * marks a right option, and `{origin}` in a URL stands for the sample platform's origin.
 */

type Help = Partial<Pick<Item, 'idea' | 'analysis' | 'ideaVideo' | 'score'>>;
type ItemDraft = Omit<Item, 'id' | 'options' | 'questions'> & { options: string[]; written: string[][] };
export type Draft = Pick<Exercise, 'type' | 'point' | 'difficulty' | 'text'> & { items: ItemDraft[] };

const usualScore: Record<ExerciseType, number> = { 1: 5, 2: 5, 3: 10, 4: 10, 6: 5, 7: 5, 8: 2, 9: 5 };

const item = (
  type: ExerciseType,
  text: string,
  options: string[],
  written: string[][],
  help: Help = {},
): ItemDraft => ({ type, text, score: usualScore[type], options, written, ...help });

const choosing =
  (type: ExerciseType) =>
  (point: string, difficulty: number, text: string, options: string[], help?: Help): Draft => ({
    type,
    point,
    difficulty,
    text,
    items: [item(type, '', options, [], help)],
  });

export const single = choosing(ExerciseType.single);
export const multiple = choosing(ExerciseType.multiple);
export const double = choosing(ExerciseType.double);

export const judgement = (point: string, difficulty: number, text: string, isTrue: boolean, help?: Help): Draft =>
  choosing(ExerciseType.judgement)(
    point,
    difficulty,
    text,
    [isTrue ? '√正确' : '正确', isTrue ? '错误' : '√错误'],
    help,
  );

const writing =
  (type: ExerciseType) =>
  /** Each entry of `answers` is the reference answer, followed by typical wrong answers. */
  (point: string, difficulty: number, text: string, answers: string[][], help?: Help): Draft => ({
    type,
    point,
    difficulty,
    text,
    items: [item(type, '', [], answers, help)],
  });

export const blanks = writing(ExerciseType.blanks);
export const question = writing(ExerciseType.question);

/** `choose`, `chooseSeveral` and `answer` create the items of a `comprehensive` exercise. */
export const choose = (text: string, options: string[], help?: Help) =>
  item(ExerciseType.single, text, options, [], help);
export const chooseSeveral = (text: string, options: string[], help?: Help) =>
  item(ExerciseType.multiple, text, options, [], help);
export const answer = (text: string, answers: string[][], help?: Help) =>
  item(ExerciseType.question, text, [], answers, help);

export const comprehensive = (point: string, difficulty: number, text: string, ...items: ItemDraft[]): Draft => ({
  type: ExerciseType.comprehensive,
  point,
  difficulty,
  text,
  items,
});

export const cloze = (point: string, difficulty: number, text: string, ...gaps: string[][]): Draft => ({
  type: ExerciseType.cloze,
  point,
  difficulty,
  text,
  items: gaps.map((options) => item(ExerciseType.cloze, '', options, [])),
});

/** Builds exercises from drafts, with consecutive ids from `firstID`. */
export const exercisesOf = (subject: SubjectID, gradeID: number, firstID: number, drafts: Draft[]): Exercise[] =>
  drafts.map((draft, position) => {
    const id = firstID + position;
    return {
      ...draft,
      id,
      subject,
      gradeID,
      items: draft.items.map(({ options, written, ...rest }, index) => {
        const itemID = id * 10 + index + 1;
        return {
          ...rest,
          id: itemID,
          options: options.map((text, place) => ({
            id: itemID * 10 + place + 1,
            text: text.replace('√', ''),
            isRight: text.startsWith('√'),
          })),
          questions: written.map(([reference = '', ...slips], place) => ({
            id: itemID * 10 + place + 1,
            reference,
            slips,
          })),
        };
      }),
    };
  });
