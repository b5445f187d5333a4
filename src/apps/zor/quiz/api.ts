import {
  dataOf,
  flag,
  id,
  listOf,
  maybeId,
  maybeNumber,
  number,
  RequestFailure,
  shape,
  text,
  type Clean,
  type ID,
} from '@/core/requests';
import { askLibrary, postLibrary } from '@/features/school/textbooks/library';
import { optionLetter, QuestionType, typeNames, type Item, type Question } from '@/kits/questions/question/question';

const quizQuestion = shape({
  exerciseID: id,
  aexid: id,
  type: number,
  text,
  question: shape({ options: listOf(shape({ id, text })) }),
});
export const quizReply = shape({ eid: maybeId, aeid: maybeId, exercise: listOf(quizQuestion) });
export type Quiz = Clean<typeof quizReply>;

export const quizResult = shape({
  weikeName: text,
  endTime: maybeNumber,
  accuracy: number,
  answerquestion: listOf(shape({ aqid: id, right: flag })),
});

export const answeredQuestion = shape({
  type: maybeNumber,
  text,
  idea: text,
  ideaWeikeID: maybeId,
  analysis: text,
  question: shape({ options: listOf(shape({ id, text, right: flag })), myAnswer: text }),
});

export const quizTotals = shape({ questionTotal: number, practiceTotal: number, isRightTotal: number });

const quizRecord = shape({ aeid: id, weikeName: text, isRight: number, create: maybeNumber, accuracy: number });
export const quizRecords = shape({ list: listOf(quizRecord), subjects: listOf(shape({ id, name: text })) });

const withoutQuiz = 52;

/** Converts a quiz question into the `Question` that the shared components display. */
function questionOf(
  given: { id: ID; type: number; text: string; options: { id: ID; text: string; isRight?: boolean }[] },
  more: Partial<Item> = {},
): Question {
  const type = given.type as QuestionType;
  const kind = [QuestionType.multiple, QuestionType.judgement].includes(type)
    ? typeNames[type]!
    : typeNames[QuestionType.single]!;
  return {
    id: given.id,
    type,
    kind,
    stem: given.text,
    exerNo: '',
    numbersItems: false,
    isFavorite: false,
    items: [
      {
        id: given.id,
        type,
        isChoice: true,
        text: '',
        exerNo: '',
        chosen: [],
        parts: [],
        isAnswered: false,
        scores: {},
        comment: '',
        help: [],
        options: given.options.map((option, position) => ({
          isRight: false,
          ...option,
          letter: optionLetter(position),
        })),
        ...more,
      },
    ],
  };
}

export const asQuestion = ({ exerciseID, type, text: stem, question }: Quiz['exercise'][number]) =>
  questionOf({ id: exerciseID, type, text: stem, options: question.options });

/** Returns a lesson's quiz, or undefined if it has none yet. */
export async function getQuiz(weikeID: ID, test?: 1) {
  try {
    return dataOf(quizReply, await askLibrary('exam/getExamByWeike', { test, weikeID }));
  } catch (error) {
    if (error instanceof RequestFailure && error.status === withoutQuiz) return undefined;
    throw error;
  }
}

/** Submits a quiz. An unanswered question is sent with one empty option id. */
export const submitQuiz = ({ eid, aeid, exercise }: Quiz, questions: Question[], start: number) =>
  postLibrary('exam/submit', {
    data: {
      eid,
      aeid,
      used: Date.now() - start,
      submit: Date.now(),
      isFinish: 1,
      exercise: exercise.map(({ exerciseID, aexid, type }, position) => {
        const { chosen } = questions[position]!.items[0]!;
        return { exerciseID, aexid, type, optionsID: chosen.length ? chosen : [''] };
      }),
    },
  });

export const getResult = async (aeid: ID) => dataOf(quizResult, await askLibrary('exam/getAnswerExamResult', { aeid }));

export type AnsweredQuestion = Question & { lesson?: ID };

export async function getAnswer(aqid: ID): Promise<AnsweredQuestion> {
  const given = dataOf(answeredQuestion, await askLibrary('exam/getAnswerQuestion', { aqid }));
  const { options, myAnswer } = given.question;
  const chosen = myAnswer.split(/\D+/).filter(Boolean);
  const help = [
    { title: '解题思路', text: given.idea, videos: [] },
    { title: '解题过程', text: given.analysis, videos: [] },
  ];
  const question = questionOf(
    {
      id: aqid,
      type: given.type ?? QuestionType.single,
      text: given.text,
      options: options.map(({ right, ...option }) => ({ ...option, isRight: right })),
    },
    { chosen, isAnswered: chosen.length > 0, help: help.filter((entry) => entry.text) },
  );
  return { ...question, kind: '', lesson: Number(given.ideaWeikeID) ? given.ideaWeikeID : undefined };
}

/** Loads the quiz totals. They are at the top level of the reply, not in `data`. */
export const getTotals = async (schoolTypeID?: number, subjectID?: ID) =>
  shape({ total: quizTotals })(await askLibrary('exam/getExamTotal', { schoolTypeID, subjectID })).total;

export const getRecords = async (start: number, len: number, schoolTypeID?: number, subjectID?: ID) =>
  dataOf(quizRecords, await askLibrary('exam/getExamRecord', { start, len, schoolTypeID, subjectID }));
