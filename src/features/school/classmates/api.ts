import { anything, dataOf, flag, id, listOf, number, shape, text, type Clean, type ID } from '@/core/requests';
import type { Classroom } from '@/kits/pupil';
import { readQuestion } from '@/kits/questions/question/readQuestion';

const ds2 = { _host: 'DS2_HOST' } as const;

export const mateAnswers = listOf(
  shape({
    /** The answer's id. */
    aexid: id,
    uname: text,
    portraits: text,
    /** True if the pupil has liked this answer. */
    isLike: flag,
    likeNum: number,
    /** The answer's content, in the format that `readQuestion` expects of an item. */
    question: listOf(anything),
  }),
);
type AnswerRow = Clean<typeof mateAnswers>[number];

export interface WantedAnswers {
  classID?: ID;
  teachingID?: ID;
  assignmentItemID?: ID;
  examID?: ID;
  itemID?: ID;
}

const withItem = ({ question, ...answer }: AnswerRow, type?: ID) => ({
  ...answer,
  item: readQuestion({ item: [{ type, question, aexid: answer.aexid }] }).items[0]!,
});
export type MateAnswer = ReturnType<typeof withItem>;

/** Loads one page (ten rows) of the classmates' answers to an item. */
export async function getMateAnswers(
  { request }: Classroom,
  item: WantedAnswers,
  { type, ...rest }: { type?: ID; start: number; order: ID },
) {
  return dataOf(mateAnswers, await request.jsonp('exam/classItemAnswers', { ...ds2, ...item, ...rest })).map((row) =>
    withItem(row, type),
  );
}

export const setLike = ({ request }: Classroom, aexid: ID, isLike: boolean) =>
  request.jsonp('exam/setItemLike', { ...ds2, aexid, type: Number(isLike) });
