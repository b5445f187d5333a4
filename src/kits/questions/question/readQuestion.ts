import { nonzeroId, type ID } from '@/core/requests';
import { optionLetter, QuestionType, type Help, type Item, type Part, type Question } from './question';

/**
 * A raw record. The platforms' routes use different field names for the same data; only this file
 * knows them, so that all other code works with the one `Question` format.
 */
type Raw = Record<string, unknown>;

const choices = [
  QuestionType.single,
  QuestionType.multiple,
  QuestionType.judgement,
  QuestionType.cloze,
  QuestionType.double,
];

const textOf = (value: unknown) => (value === undefined || value === null ? '' : String(value));

const numberOf = (value: unknown) => {
  const text = textOf(value).trim();
  return text && Number.isFinite(Number(text)) ? Number(text) : undefined;
};

const listOf = (value: unknown): Raw[] => (Array.isArray(value) ? value.filter(Boolean) : []);

/**
 * Reads a hint or a worked solution. `help` is either an object with the text and the video,
 * or just the text; in that case `beside` holds the video's fields.
 */
function readHelp(title: string, help: unknown, beside: { id: unknown; url: unknown; duration: unknown }): Help {
  const record = help && typeof help === 'object' ? (help as Raw) : undefined;
  const { text, id, url, duration } = record
    ? { text: record.text, id: record.weikeID, url: record.weikeUrl, duration: record.duration }
    : { text: help, ...beside };
  const hasVideo = url && nonzeroId(id ?? url);
  return {
    title,
    text: textOf(text),
    videos: hasVideo ? [{ name: '观看讲解', title, url: textOf(url), duration: numberOf(duration) }] : [],
  };
}

const readLessons = (lessons: unknown): Help => ({
  title: '相关知识',
  text: '',
  videos: listOf(lessons).map(({ name, url, duration }) => ({
    name: textOf(name),
    title: textOf(name),
    url: textOf(url),
    duration: numberOf(duration),
  })),
});

const readPart = (part: Raw, isChoice: boolean): Part => ({
  id: part.id as ID,
  type: numberOf(part.type),
  reference: textOf(part.answerText ?? part.text),
  answer: isChoice ? '' : [part.myAnswer ?? ''].flat().map(textOf).join(''),
  points: listOf(part.points).map(({ id, text, score, selected }) => ({
    id: id as ID,
    text: textOf(text),
    score: numberOf(score) ?? 0,
    isSelected: Number(selected) === 1,
  })),
});

const isRightOption = ({ right, isRight = right }: Raw) => Number(isRight) === 1;

/**
 * Returns an item's type. Items of a practice come without a type, so they take their exercise's. If the exercise is
 * `comprehensive`, the item's first `question` tells a choice from a written answer. A choice with more than one right
 * option is then a multiple choice, because otherwise the pupil couldn't choose them all.
 */
function typeOf({ type }: Raw, [question]: Raw[], exercise: number, options: Raw[]) {
  if (type !== undefined && type !== null && type !== '') return Number(type);
  if (exercise !== QuestionType.comprehensive && exercise) return exercise;
  if (Number(question?.type) !== QuestionType.single) return QuestionType.answer;
  return options.filter(isRightOption).length > 1 ? QuestionType.multiple : QuestionType.single;
}

function readItem(item: Raw, exercise: number, lessons: Help, share?: number): Item {
  const questions = listOf(item.question);
  const options = listOf(item.options ?? questions[0]?.options);
  const type = typeOf(item, questions, exercise, options);
  const answerID = nonzeroId(item.answerExerciseID ?? item.aexid);
  const chosen = item.myOptions ?? questions[0]?.myAnswer;
  // A question of the type "choose two options" (`double`) may come without options; it is then answered in writing.
  const isChoice = choices.includes(type) && (type !== QuestionType.double || options.length > 0);
  return {
    id: item.exerciseItemID as ID,
    type,
    isChoice,
    text: textOf(item.text),
    exerNo: textOf(item.exerNo),
    options: options.map((option, position) => ({
      id: option.id as ID,
      text: textOf(option.text),
      letter: optionLetter(position),
      isRight: isRightOption(option),
    })),
    chosen: isChoice && Array.isArray(chosen) ? chosen.filter(Boolean) : [],
    parts: questions.map((question) => readPart(question, isChoice)),
    isAnswered: answerID !== undefined,
    answerID,
    scores: {
      full: numberOf(item.score) ?? share,
      own: numberOf(item.myscore),
      teacher: numberOf(item.tscore),
      system: numberOf(item.sysScore),
      self: numberOf(item.self),
    },
    comment: textOf(item.answerComment),
    help: [
      readHelp('解题思路', item.idea, { id: item.ideaweike, url: item.ideaweikeUrl, duration: item.ideaweikeDuration }),
      readHelp('解题过程', item.analysis, { id: item.weike, url: item.weikeUrl, duration: item.weikeDuration }),
      lessons,
    ].filter(({ text, videos }) => text || videos.length),
  };
}

/** Converts any platform's exercise record into a `Question`. */
export function readQuestion(exercise: object): Question {
  const record = exercise as Raw;
  const lessons = readLessons(record.weikeRecommend);
  const items = listOf(record.item);
  const full = numberOf(record.score);
  /**
   * Returns full marks for an item that has none: an equal share of the question's, rounded to 0.5. Returns undefined if the
   * item is one of several and already scored, because its real full marks may differ from that share.
   */
  const shareOf = ({ myscore }: Raw) =>
    full && (items.length === 1 || numberOf(myscore) === undefined)
      ? Math.round((2 * full) / items.length) / 2
      : undefined;
  return {
    id: record.id as ID,
    type: Number(record.type),
    kind: textOf(record.aliasname),
    stem: textOf(record.text),
    exerNo: textOf(record.exerNo),
    numbersItems: Number(record.hideExerNo) === 1,
    isFavorite: Number(record.isFavorite) === 1,
    contentID: record.contentID as ID | undefined,
    subject: nonzeroId(record.subject),
    coachingTexts: Array.isArray(record.coachingTexts) ? record.coachingTexts.map(textOf) : undefined,
    items: items.map((item) => readItem(item, Number(record.type), lessons, shareOf(item))),
  };
}
