import { beforeEach, expect, it, vi } from 'vitest';
import { reactive } from 'vue';
import { usePrompt } from '@/core/prompt';
import { RequestFailure } from '@/core/requests';
import { lokiService } from '@/core/storage';
import { startOf, stayAt } from './lastPlace';
import { inGradingOrder, hasUnscored, type Sheet, type SheetAnswer } from './sheets';
import { useGrading } from './useGrading';

const answer = (id: number, rest: Partial<SheetAnswer> = {}): SheetAnswer => ({
  id,
  label: '',
  text: '答',
  full: 4,
  comment: '',
  ...rest,
});
const sheet = (name: string, ...answers: SheetAnswer[]): Sheet => ({ name, answers });

/** Pending `send` calls, which each test resolves or rejects by hand. */
let answers: { id: unknown; score: number; take: (score?: number) => void; refuse: () => void }[];
beforeEach(() => {
  answers = [];
  vi.useFakeTimers();
});
const send = ({ id }: SheetAnswer, score: number) =>
  new Promise<number | void>((resolve, reject) => {
    answers.push({
      id,
      score,
      take: resolve,
      refuse: () => reject(new RequestFailure('reply', { msg: '阅卷已结束' })),
    });
  });
const settled = () => vi.advanceTimersByTimeAsync(200);

it.each([
  ['a written answer', answer(1), true],
  ['an answer scored 0', answer(1, { score: 0 }), false],
  ['an automatically marked choice', answer(1, { choice: { letters: 'A', isRight: false }, text: 'A' }), false],
  ['an empty answer', answer(1, { text: '' }), false],
])('decides whether %s needs a score: %o → %s', (_case, one, expected) =>
  expect(hasUnscored(sheet('李明', one))).toBe(expected),
);

it('resumes at the last viewed student if that student is still unscored', () => {
  const [first, last] = [sheet('李明', answer(1)), sheet('张伟', answer(2))];
  stayAt(7, last);
  expect([startOf('7', [first, last]), startOf(8, [first, last])]).toEqual([1, 0]);
  last.answers[0]!.score = 0;
  expect(startOf(7, [first, last])).toBe(0);
});

it('shows the next student at once and sends the scores in parallel in the background', async () => {
  const sheets = reactive(
    inGradingOrder([
      sheet('done', answer(9, { score: 1 })),
      sheet('李明', answer(1), answer(2)),
      sheet('张伟', answer(3)),
    ]),
  );
  const { index, give, graded } = useGrading(() => sheets, send);
  give(4);
  expect(index.value).toBe(0);
  give(0);
  give(3);
  expect([sheets[index.value]!.name, graded.value]).toEqual(['张伟', 3]);
  await settled();
  expect(answers.map(({ id, score }) => [id, score])).toEqual([
    [1, 4],
    [2, 0],
    [3, 3],
  ]);
});

it('rolls back a rejected score, names the student and the reason in a toast, and returns to that student after the others are scored', async () => {
  const sheets = reactive([sheet('李明', answer(1)), sheet('张伟', answer(2))]);
  const { index, give, graded, settle } = useGrading(() => sheets, send);
  give(4);
  await settled();
  const left = settle();
  answers[0]!.refuse();
  expect(await left).toBe(false);
  expect([graded.value, usePrompt().tips.map(({ text }) => text)]).toEqual([0, ['李明：阅卷已结束']]);
  give(2);
  expect(sheets[index.value]!.name).toBe('李明');
});

it("falls back to the last accepted score when a later one is rejected, and adopts another teacher's score", async () => {
  const sheets = reactive([sheet('李明', answer(1))]);
  const { give } = useGrading(() => sheets, send);
  give(1);
  await settled();
  give(2);
  await settled();
  answers[0]!.take();
  await settled();
  expect(sheets[0]!.answers[0]!.score).toBe(2);
  answers[1]!.refuse();
  await settled();
  expect(sheets[0]!.answers[0]!.score).toBe(1);
  give(4);
  await settled();
  answers[2]!.take(3);
  await settled();
  expect(sheets[0]!.answers[0]!.score).toBe(3);
});

it('drops pending scores if another account has signed in meanwhile', async () => {
  lokiService.loadUserDB(1);
  const { give } = useGrading(() => reactive([sheet('李明', answer(1))]), send);
  give(4);
  lokiService.loadUserDB(2);
  await settled();
  expect(answers).toEqual([]);
});
