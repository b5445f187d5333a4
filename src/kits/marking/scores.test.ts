import { expect, it } from 'vitest';
import { readQuestion } from '../questions/readQuestion';
import { judgement, keypad, wholePoints } from './scores';

it.each([
  ['4 .5 1', 5, 4.5], ['5 1', 5, undefined], ['.5', 5, 0.5], ['0 5', 5, 5], ['0 ←', 5, undefined], ['1 .5 ←', 5, 1], ['1 0 ←', 20, 1], ['0', 5, 0],
])('the keys %s with %i full marks give %s', (keys, full, score) => {
  const entered = keys.split(' ').reduce((text, key) => (key === '←' ? keypad.erase(text) : keypad.press(text, key, full) ?? ''), '');
  expect(keypad.scoreOf(entered)).toBe(score);
});

it('adds the whole part of each chosen point', () => {
  const points = [{ score: 2.5, selected: 1 }, { score: 1, selected: '1' }, { score: 4 }];
  expect(wholePoints(readQuestion({ item: [{ question: [{ points }] }] }).items[0]!)).toBe(3);
});

it.each([
  [{ teacher: 0, self: 3 }, '复评分', 0], [{ system: 0, self: 3 }, '系统评分', 0], [{ self: 0 }, '自评分', 0],
])('a score of 0 is one: %o', (scores, label, score) => expect(judgement(scores)).toEqual({ label, score }));
