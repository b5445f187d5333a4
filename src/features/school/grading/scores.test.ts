import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { effectScope, reactive, type EffectScope } from 'vue';
import { useOutbox } from '@/core/outbox';
import { useAppProfile } from '@/core/profile';
import { usePrompt } from '@/core/prompt';
import { useUser } from '@/core/session';
import { ownPupil } from '@/kits/pupil';
import { platform } from '../../../../tests/platform';
import { getQuestion, type GradedQuestion } from './api';
import './feature';
import { sendScore } from './sendScore';
import { useScores } from './useScores';

const pile = { classID: 301, examID: 8, assignmentItemID: 4 };
const question = { exercise: { type: 3, item: [{ type: 3, question: [{ text: '' }] }] } };

/** The scores on the fake server, by answer id. */
let stored: Record<string, number | undefined>;
let scopes: EffectScope[];

beforeEach(() => {
  scopes = [];
  stored = { 1: undefined, 2: undefined, 3: undefined };
  useAppProfile().pupil = { ...ownPupil };
  useUser().loginEnd({ ssk: 'a', data: { uid: 1 } });
  Object.assign(useUser().info!, { bvinfo: { uid: 1, ssk: 's', host: 'https://east.test' } });
  platform.answer('dsapi/job/teachAppraiseList', () => ({
    data: {
      ...question,
      situation: Object.entries(stored).map(([aexid, tscore]) => ({
        uname: `学生${aexid}`,
        // `tscore` is the teacher's score, `score` the automatic one.
        item: [{ aexid, answer: '答', itemScore: 5, score: 2, tscore }],
      })),
    },
  }));
  platform.answer('dsapi/job/teachAppraise', ({ params }) => {
    stored[params.aexid!] = Number(params.score);
    return {};
  });
});

afterEach(async () => {
  scopes.forEach((scope) => scope.stop());
  vi.restoreAllMocks();
  for (const { id } of useOutbox().follow(['scores', 301, 8, 4, undefined].join('-')).value)
    await useOutbox().discard(id);
  // Otherwise this outbox would also send the next test's scores.
  useOutbox().$dispose();
});

/** Loads the question as the grading screen does, and returns its answers and a function to score them. */
async function open() {
  const scope = effectScope();
  scopes.push(scope);
  const scores = scope.run(() => useScores(pile))!;
  const loaded = reactive((await getQuestion(pile, 7))!) as GradedQuestion;
  scores.restore(loaded);
  const answers = loaded.sheets.map(({ answers: [answer] }) => answer!);
  const give = (index: number, score: number) => {
    const before = answers[index]!.score;
    answers[index]!.score = score;
    return scores.sendFor(loaded)(answers[index]!, score, { name: `学生${index + 1}`, before });
  };
  return { answers, give, close: () => scope.stop() };
}

it("keeps a score given on another device, shows a toast, and picks up that device's other scores", async () => {
  const { answers, give } = await open();
  Object.assign(stored, { 1: 5, 2: 5 });
  expect(await give(0, 0)).toBe(5);
  expect([stored[1], answers[1]!.score, answers[2]!.score]).toEqual([5, 5, undefined]);
  expect(usePrompt().tips.map(({ text }) => text)).toContain('学生1：已有5分，保留原评分');
});

it('overwrites a score that the teacher has seen, and sends two changes in order', async () => {
  stored[1] = 5;
  const { give } = await open();
  await Promise.all([give(0, 3), give(0, 2)]);
  expect(stored[1]).toBe(2);
});

it('sends scores given offline once the network is back, even if the screen was closed meanwhile', async () => {
  const { give, close } = await open();
  const offline = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
  void give(0, 4);
  void give(1, 3);
  await vi.waitFor(() => expect(useOutbox().follow(['scores', 301, 8, 4, undefined].join('-')).value).toHaveLength(2));
  close();
  expect((await open()).answers.map(({ score }) => score)).toEqual([4, 3, undefined]);
  offline.mockRestore();
  window.dispatchEvent(new Event('online'));
  await vi.waitFor(() => expect(stored).toEqual({ 1: 4, 2: 3, 3: undefined }), 3000);
});

it('sends a score again when the grading screen next opens, if the server refused it while the screen was closed', async () => {
  const { give, close } = await open();
  const save = platform.answers.get('dsapi/job/teachAppraise')!;
  platform.answer('dsapi/job/teachAppraise', { status: 1 });
  close();
  void give(0, 4);
  await vi.waitFor(() => expect(usePrompt().dialogs).toHaveLength(1), 3000);
  platform.answer('dsapi/job/teachAppraise', save);
  await open();
  await vi.waitFor(() => expect(stored[1]).toBe(4), 3000);
});

it('forgets a refused score once the teacher has corrected it, so that it is not sent when the grading screen next opens', async () => {
  const { give, close } = await open();
  platform.answer('dsapi/job/teachAppraise', ({ params }) => {
    if (params.score === '1') return { status: 1 };
    stored[params.aexid!] = Number(params.score);
    return {};
  });
  close();
  void give(0, 1);
  void give(0, 5);
  await vi.waitFor(() => expect(stored[1]).toBe(5), 3000);
  await vi.waitFor(() => expect(useOutbox().follow(['scores', 301, 8, 4, undefined].join('-')).value).toEqual([]));
});

it("a correction doesn't take this device's own score for a colleague's if only the reply to that score was lost", async () => {
  const given = { pile, eid: 7, aexid: 2, name: '学生2' };
  const save = platform.answers.get('dsapi/job/teachAppraise')!;
  platform.answer('dsapi/job/teachAppraise', () => {
    stored[2] = 0;
    throw new Error('offline');
  });
  await expect(sendScore({ ...given, score: 0 })).rejects.toThrow();
  platform.answer('dsapi/job/teachAppraise', save);
  expect([await sendScore({ ...given, score: 4 }), stored[2]]).toMatchObject([{ score: 4 }, 4]);
});
