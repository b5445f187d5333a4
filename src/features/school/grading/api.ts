import {
  anything,
  dataOf,
  id,
  listOf,
  maybe,
  maybeId,
  maybeNumber,
  number,
  sameId,
  shape,
  text,
  type Clean,
  type ID,
} from '@/core/requests';
import { getClassroom } from '@/kits/pupil';
import { rightLetters, type Item, type Question } from '@/kits/questions/question/question';
import { readQuestion } from '@/kits/questions/question/readQuestion';
import type { Sheet, SheetAnswer } from './sheets';

/** Identifies a "pile" of papers to grade: one class's answers to a homework paper or to a scanned test. */
export interface Pile {
  classID?: ID;
  examID?: ID;
  assignmentItemID?: ID;
  scanExamID?: ID;
}

const asked = ({ classID, examID, assignmentItemID, scanExamID }: Pile) => ({
  classID,
  examID,
  assignmentItemID,
  scanExamID,
});

/** Returns the outbox channel of a pile's scores. */
export const channelOf = (pile: Pile) => ['scores', ...Object.values(asked(pile))].join('-');

export const gradingProgress = maybe(
  shape({
    exercises: listOf(
      shape({ eid: id, number, exerNo: text, subNo: text, exerciseType: number, finish: number, submitNum: number }),
    ),
  }),
);
export type GradedExercise = NonNullable<Clean<typeof gradingProgress>>['exercises'][number];

/** Loads the questions that a teacher has to score, in paper order, each with its number of scored answers. */
export async function getProgress(pile: Pile): Promise<GradedExercise[] | undefined> {
  const { request } = await getClassroom();
  const found = dataOf(gradingProgress, await request.jsonp('job/teachAppraiseSituation', asked(pile)));
  return found?.exercises.sort((one, other) => one.number - other.number);
}

export const isGraded = ({ finish, submitNum }: GradedExercise) => finish >= submitNum;

const withParts = [4, 6, 7, 8];

/** True if the exercise's parts have their own numbers, such as "2-1". */
export const hasParts = ({ subNo, exerciseType }: Pick<GradedExercise, 'subNo' | 'exerciseType'>) =>
  subNo !== '' && withParts.includes(exerciseType);

export const labelOf = ({
  exerNo,
  number: position,
  ...rest
}: Pick<GradedExercise, 'exerNo' | 'number' | 'subNo' | 'exerciseType'>) =>
  `${exerNo || position}${hasParts(rest) ? `-${rest.subNo}` : ''}`;

export const studentAnswers = maybe(
  shape({
    exerNo: text,
    number,
    exercise: anything,
    situation: listOf(
      shape({
        uname: text,
        item: listOf(
          shape({
            aexid: maybeId,
            answer: text,
            optionID: maybeId,
            itemScore: number,
            score: maybeNumber,
            tscore: maybeNumber,
            num: text,
            answerComment: text,
          }),
        ),
      }),
    ),
  }),
);
type GivenAnswer = NonNullable<Clean<typeof studentAnswers>>['situation'][number]['item'][number];

/** A question with the answers of all students who handed it in. */
export interface GradedQuestion extends Question {
  sheets: Sheet[];
}

function answerOf(given: GivenAnswer, item: Item | undefined, position: number, total: number): SheetAnswer {
  const letters = item?.options.find((option) => sameId(option.id, given.optionID))?.letter ?? '';
  // The platform returns only one chosen option, even if the student chose several. So if the
  // answer has a score, use the score to decide whether it is right.
  const isRight =
    given.score === undefined ? letters !== '' && letters === rightLetters(item!) : given.score === given.itemScore;
  return {
    id: given.aexid,
    label: total > 1 ? given.num || String(position + 1) : '',
    text: given.answer,
    choice: item?.isChoice ? { letters: isRight ? rightLetters(item) : letters, isRight } : undefined,
    full: given.itemScore,
    score: given.tscore,
    comment: given.answerComment,
  };
}

const getAnswers = async (pile: Pile, eid: ID) =>
  dataOf(studentAnswers, await (await getClassroom()).request.jsonp('job/teachAppraiseList', { ...asked(pile), eid }));

/** Loads the current text, comment and score of every answer to a question. */
export async function getPresentAnswers(pile: Pile, eid: ID) {
  const items = (await getAnswers(pile, eid))?.situation.flatMap(({ item }) => item) ?? [];
  return items.map(({ aexid: id, answer, answerComment, tscore }) => ({
    id,
    text: answer,
    comment: answerComment,
    score: tscore,
  }));
}
export type PresentAnswers = Awaited<ReturnType<typeof getPresentAnswers>>;

export async function getQuestion(pile: Pile, eid: ID): Promise<GradedQuestion | undefined> {
  const found = await getAnswers(pile, eid);
  if (!found) return undefined;
  const question = readQuestion({ id: eid, ...(found.exercise as object) });
  return {
    ...question,
    exerNo: found.exerNo || String(found.number || ''),
    sheets: found.situation.map(({ uname, item }) => ({
      name: uname,
      answers: item.map((given, position) => answerOf(given, question.items[position], position, item.length)),
    })),
  };
}

export const saveScore = async (aexid: ID, score: number) =>
  (await getClassroom()).request.post('job/teachAppraise', { aexid, score }, { recordsArrival: true });
