type ID = string | number;

export interface QuestionOption {
  id?: ID;
  text: string | number;
  /** "1" marks a right one. */
  right?: string;
}

/** One part of an exercise, answered on its own. */
export interface QuestionItem {
  type: ID;
  text?: string;
  /** A choice has its options in the first entry; elsewhere each entry's text is a reference answer. */
  question: { text?: string; options?: QuestionOption[] }[];
  /** How to think, and how to solve, each with a video unless its field is empty or "0". */
  idea?: string;
  ideaweike?: ID;
  ideaweikeUrl?: string;
  analysis?: string;
  weike?: ID;
  weikeUrl?: string;
}

/** An exercise: its stem and one or more items. */
export interface QuestionRecord {
  id: ID;
  type: ID;
  text?: string;
  item: QuestionItem[];
}

/** An exercise as lists name it. */
export interface ExerciseEntry {
  id: ID;
  type?: ID;
  exerNo?: ID;
}

export const enum QuestionType { single = 1, fillIn, answer, comprehensive, multiple = 6, judgement, cloze, double }

const choices = [QuestionType.single, QuestionType.multiple, QuestionType.judgement, QuestionType.cloze];

export const optionsOf = ({ question }: QuestionItem) => question[0]?.options ?? [];

export const isObjective = (item: QuestionItem) =>
  choices.includes(Number(item.type))
  || (Number(item.type) === QuestionType.double && optionsOf(item).length > 0);

export const optionLetter = (position: number) => 'ABCDEFGHIJK'[position] ?? '';

export const rightAnswer = (item: QuestionItem) =>
  optionsOf(item).map(({ right }, position) => (right === '1' ? optionLetter(position) : '')).join('');

/** How an option button looks: chosen, or in doubt where one answer was due and several are marked. */
export function arrayContain(option: ID, chosen: ID[], type: ID): 'chosen' | 'doubtful' | undefined {
  if (!chosen.includes(option)) return undefined;
  return chosen.length > 1 && Number(type) !== QuestionType.multiple ? 'doubtful' : 'chosen';
}

export interface Help {
  title: string;
  text?: string;
  video?: string;
}

const isVideo = (mark?: ID) => Boolean(mark) && mark !== '0';

export const helpOf = ({ idea, ideaweike, ideaweikeUrl, analysis, weike, weikeUrl }: QuestionItem): Help[] =>
  [
    { title: '解题思路', text: idea, video: isVideo(ideaweike) ? ideaweikeUrl : undefined },
    { title: '解题过程', text: analysis, video: isVideo(weike) ? weikeUrl : undefined },
  ].filter(({ text, video }) => text || video);

const topics: [title: string, type: QuestionType][] = [
  ['单选题', QuestionType.single],
  ['多选题', QuestionType.multiple],
  ['判断题', QuestionType.judgement],
  ['填空题', QuestionType.fillIn],
  ['问答题', QuestionType.answer],
  ['综合题', QuestionType.comprehensive],
  ['完形填空', QuestionType.cloze],
];

/** A paper's exercises by their type, as far as there are any; `total` of them stand in the groups before. */
export function topicGroups(exercises: ExerciseEntry[]) {
  let total = 0;
  return topics
    .map(([title, type]) => {
      const group = { title, total, exercises: exercises.filter((exercise) => Number(exercise.type) === type) };
      total += group.exercises.length;
      return group;
    })
    .filter((group) => group.exercises.length);
}
