/** Style of a question's circle on an `AnswerCard`. It shows the answer's result, or only whether the question is answered or scored. */
export type CardLook =
  'right' | 'half' | 'wrong' | 'waiting' | 'unanswered' | 'blank' | 'answered' | 'unscored' | 'scored';

export const cardLooks: Record<CardLook, string> = {
  right: '正确',
  half: '半对',
  wrong: '错误',
  waiting: '待评',
  answered: '已答',
  unanswered: '未答',
  blank: '未答',
  unscored: '未评',
  scored: '已评',
};
