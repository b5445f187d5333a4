import {
  anything,
  flag,
  id,
  listOf,
  maybeId,
  maybeNumber,
  sameId,
  shape,
  text,
  type Clean,
  type ID,
} from '@/core/requests';
import type { Item } from '@/kits/questions/question/question';
import { readQuestion } from '@/kits/questions/question/readQuestion';
import { answerGroups, markupOf, type ClassQuestion, type GivenAnswer } from './answerGroups';

const person = shape({ uid: id, uname: text });

/** A question of a test or exam, with the students who chose each option and the students' written answers. */
const answeredExercise = shape({
  aliasname: text,
  text,
  exerNo: text,
  type: maybeNumber,
  item: listOf(
    shape({
      exerciseItemID: maybeId,
      type: maybeNumber,
      text,
      answer: text,
      score: maybeNumber,
      option: listOf(shape({ isRight: flag, text, member: listOf(person) })),
      member: listOf(shape({ uid: id, uname: text, score: maybeNumber, answer: anything })),
      unfinish: listOf(shape({ uname: text })),
    }),
  ),
});
type AnsweredItem = Clean<typeof answeredExercise>['item'][number];

/** Converts the platform's list of students per option into a list of chosen options per student. */
function choicesOf({ option }: AnsweredItem): GivenAnswer[] {
  const people = new Map<string, GivenAnswer & { chosen: ID[] }>();
  option.forEach(({ member }, optionIndex) => {
    for (const { uid, uname } of member) {
      const soFar = people.get(String(uid)) ?? { name: uname, chosen: [], text: '' };
      people.set(String(uid), { ...soFar, chosen: [...soFar.chosen, optionIndex + 1] });
    }
  });
  return [...people.values()];
}

/** True if the student chose all the right options. Exams count this as right even if wrong options were chosen too. */
export const hasAllRight = ({ options }: Item, { chosen }: GivenAnswer) =>
  options.filter(({ isRight }) => isRight).every((option) => chosen.some((one) => sameId(one, option.id)));

export function readMemberAnswers(record: unknown, isRight?: typeof hasAllRight): ClassQuestion {
  const exercise = answeredExercise(record);
  const question = readQuestion({
    ...(record as object),
    item: exercise.item.map(({ option, ...item }) => ({
      ...item,
      options: option.length
        ? option.map((one, place) => ({ id: place + 1, text: one.text, isRight: one.isRight ? '1' : '0' }))
        : undefined,
    })),
  });
  return {
    ...question,
    reference: exercise.item[0]?.answer ?? '',
    groups: question.items.map((item, index) => {
      const answered = exercise.item[index]!;
      const given = item.isChoice
        ? choicesOf(answered)
        : answered.member.map(({ uname, score, answer }) => ({
            name: uname,
            chosen: [],
            score,
            text: markupOf(answer),
          }));
      return answerGroups(
        item,
        given,
        answered.unfinish.map(({ uname }) => uname),
        isRight,
      );
    }),
  };
}
