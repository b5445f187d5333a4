import { expect, it } from 'vitest';
import { readQuestion } from '@/kits/questions/question/readQuestion';
import { picturesIn, readComment, replacePicture, writeComment } from './comments';
import { judgement, keypad, wholePoints } from './scores';
import { selfScore } from './selfScore';

it.each([
  ['4 .5 1', 5, 4.5],
  ['5 1', 5, undefined],
  ['.5', 5, 0.5],
  ['0 5', 5, 5],
  ['0 ←', 5, undefined],
  ['1 .5 ←', 5, 1],
  ['1 0 ←', 20, 1],
  ['0', 5, 0],
])('pressing the keys %s with full marks of %i gives the score %s', (keys, full, score) => {
  const entered = keys
    .split(' ')
    .reduce((text, key) => (key === '←' ? keypad.erase(text) : (keypad.press(text, key, full) ?? '')), '');
  expect(keypad.scoreOf(entered)).toBe(score);
});

it('sums the integer part of each ticked scoring point', () => {
  const points = [{ score: 2.5, selected: 1 }, { score: 1, selected: '1' }, { score: 4 }];
  expect(wholePoints(readQuestion({ item: [{ question: [{ points }] }] }).items[0]!)).toBe(3);
});

it('sends a score with the ticked scoring points unchanged, but none above full marks', async () => {
  const item = readQuestion({ item: [{ score: 4, question: [{ points: [{ score: 2, selected: 1 }] }] }] }).items[0]!;
  const sent: number[] = [];
  const send = async (score: number) => sent.push(score);
  await selfScore(item, send, async () => 2);
  await selfScore(item, send, async () => 5);
  expect([sent, item.scores.self]).toEqual([[2], 2]);
});

it.each([
  [{ teacher: 0, self: 3 }, '复评分', 0],
  [{ system: 0, self: 3 }, '系统评分', 0],
  [{ self: 0 }, '自评分', 0],
])('treats 0 as a real score: %o', (scores, label, score) => expect(judgement(scores)).toEqual({ label, score }));

it('converts a comment with texts and recordings, or with only drawings, to HTML and back', () => {
  const written = writeComment(
    [
      { type: 'text', text: '第 <2> 步' },
      { type: 'voice', url: 'https://files.test/1.mp3', duration: 900 },
    ],
    true,
  );
  expect(written).toBe(
    '<div class="mark-comment">第 &lt;2&gt; 步</div><div class="mark-comment"><audio duration=900 src=https://files.test/1.mp3></audio></div>',
  );
  const { pieces, hasDrawing } = readComment(written);
  expect([writeComment(pieces, hasDrawing), hasDrawing]).toEqual([written, false]);
  const drawn = writeComment([], true);
  expect([drawn, readComment(drawn)]).toEqual([
    '<div class="mark-comment">（画笔批注见答案）</div>',
    { pieces: [], hasDrawing: true },
  ]);
  expect(writeComment([], false)).toBe('');
  expect(
    picturesIn(replacePicture('答<img src="/1.jpg"><img src="/2.jpg">', 1, 'https://files.test/3 "4".jpg')),
  ).toEqual(['/1.jpg', 'https://files.test/3%20%224%22.jpg']);
});
