import { expect, it } from 'vitest';
import { readQuestion } from '@/kits/questions/question/readQuestion';
import { openScreen } from '../../../../tests/openScreen';
import PlayedItem from './PlayedItem.vue';

it.each([
  [undefined, '0分'],
  [true, '已作答'],
] as const)('an unscored choice with `isAnswerUnknown` %s shows %s', (isAnswerUnknown, text) => {
  const question = {
    ...readQuestion({
      id: 1,
      type: 1,
      item: [{ type: 1, score: 5, question: [{ options: [{ id: 5, right: 1 }, { id: 6 }] }] }],
    }),
    isAnswered: true,
  };
  const item = { ...question.items[0]!, isAnswerUnknown };
  const { root, close } = openScreen(PlayedItem, {}, { question, item, tools: {}, mayAppraise: true });
  expect(['0分', '已作答'].filter((one) => root.textContent!.includes(one))).toEqual([text]);
  close();
});
