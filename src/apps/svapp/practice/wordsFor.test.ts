import { expect, it } from 'vitest';
import { readQuestion } from '@/kits/questions/question/readQuestion';
import { wordsFor } from './wordsFor';

it.each([
  [undefined, '再读一遍'],
  [0, '再读一遍'],
  [25, '再读一遍'],
  [25.9, '再读一遍'],
  [26, '想想公式'],
  [50.5, '想想公式'],
  [75, '就差一步'],
  [76, '很好'],
  [100, '很好'],
])('an answer with %s of 100 points gets the feedback "%s"', (myscore, words) => {
  const question = readQuestion({
    type: 3,
    coachingTexts: ['再读一遍', '想想公式', '就差一步', '很好'],
    item: [{ score: 100, myscore }],
  });
  expect(wordsFor(question, question.items[0]!)).toBe(words);
});

it.each([[undefined], [['', '', '', '']]])('shows a placeholder if there is no feedback: %s', (coachingTexts) => {
  const question = readQuestion({ type: 1, coachingTexts, item: [{ score: 5, myscore: 5 }] });
  expect(wordsFor(question, question.items[0]!)).toBe('暂无教师点拨');
});
