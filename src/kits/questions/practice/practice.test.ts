import { expect, it, vi } from 'vitest';
import { effectScope } from 'vue';
import { useNavigation } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { RequestFailure } from '@/core/requests';
import { markSignedIn, sessions } from '@/core/session';
import { lokiService, serviceManager } from '@/core/storage';
import { wait } from '@/core/wait';
import { readQuestion } from '@/kits/questions/question/readQuestion';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { turns } from '../../../../tests/turns';
import { readExerciseSet } from './exerciseSet';
import type { Run, RunAnswer } from './run';
import { usePlayer } from './usePlayer';
import { markChoice, writeAnswer } from './writeAnswer';

const options = [1, 2, 3, 4].map((id) => ({ id, text: 'x', right: Number(id < 4) }));
const itemOf = (type: number, question: object, score = 5) =>
  readQuestion({ type, item: [{ exerciseItemID: 7, score, question: [question] }] }).items[0]!;

it.each([
  [[1, 2], 1, 2],
  [[1, 2, 3], 1, 5],
  [[1, 2, 3, 4], 0, 0],
  [['3', '1', '2'], 1, 5],
  [[], 0, 0],
])('scores the choice %o when options 1 to 3 are right: isRight %i, %i of 5 marks', (chosen, isRight, myScore) =>
  expect(markChoice(itemOf(6, { type: 1, options }), chosen)).toEqual({ isRight, myScore }),
);

it('writes which course step an answer belongs to, and escaped text before images and recordings', () => {
  const question = readQuestion({
    id: 3,
    type: 3,
    item: [
      { exerciseItemID: 7, score: 4, question: [{ id: 9, type: 3, points: [{ id: 1, score: 4, text: '步骤' }] }] },
    ],
  });
  const parts = [
    [
      { type: 'picture', url: "https://files.test/1'.jpg" },
      { type: 'text', text: 'x < 2' },
      { type: 'voice', url: 'https://files.test/2.mp3', duration: 1500 },
      { type: 'text', text: 'y' },
    ],
  ] as RunAnswer['answer']['items'][number]['parts'];
  const written = writeAnswer(readExerciseSet({ aeid: 5 }), {
    entry: { eid: 3, reviewContentID: 8 },
    question,
    answer: { id: 3, items: [{ chosen: [], parts }] },
    submit: 1,
    duration: 2,
  });
  expect(written).toEqual({
    aeid: 5,
    eid: 3,
    type: 3,
    submit: 1,
    duration: 2,
    scheduleID: undefined,
    reviewContentID: 8,
    wrongID: undefined,
    item: [
      {
        exerciseItemID: 7,
        question: [
          {
            id: 9,
            myAnswer:
              "x &lt; 2<br />y<img src='https://files.test/1%27.jpg' /><audio duration='1500' src='https://files.test/2.mp3'></audio>",
            points: [{ id: 1, score: 4 }],
          },
        ],
      },
    ],
  });
  expect('submitExam' in written).toBe(false);
});

it('finds the exercises of a run in every reply format, and in an already parsed set', () => {
  const entry = { eid: 1, aqid: '0', needSelf: 0 };
  const sets = [
    { situation: [entry], examID: 2 },
    { exercise: [entry], eid: 2 },
    { reviewedExercise: [{ id: 1 }], examID: 2 },
    { content: { exercise: { situation: [entry], examID: 2 } } },
    readExerciseSet({ situation: [entry], examID: 2 }),
  ];
  for (const set of sets)
    expect(readExerciseSet(set)).toMatchObject({
      examID: 2,
      situation: [{ eid: 1, aqid: undefined, needSelf: false }],
    });
  expect(readExerciseSet(null).situation).toEqual([]);
});

const types = { choice: 1, written: 2 };
const exercise = (eid: number, kind: keyof typeof types) =>
  readQuestion({
    id: eid,
    type: types[kind],
    item: [
      {
        exerciseItemID: eid,
        score: 4,
        question: [kind === 'choice' ? { type: 1, options: options.slice(2) } : { id: eid, type: 2 }],
      },
    ],
  });

/** Starts `usePlayer` for a practice run with one exercise for each entry of `kinds`. */
function play(kinds: (keyof typeof types)[], change: Partial<Run> = {}, start = 0) {
  fakeNavigation({ canGoBack: true });
  const send = vi.fn(async ({ entry }: RunAnswer) => ({
    aqid: 100 + Number(entry.eid),
    answer: { [entry.eid]: 200 + Number(entry.eid) },
  }));
  const run: Run = {
    key: String(Math.random()),
    title: '',
    entries: kinds.map((_, eid) => ({ eid: eid + 1 })),
    load: async ({ eid }) => exercise(Number(eid), kinds[Number(eid) - 1]!),
    send,
    appraise: vi.fn(async () => {}),
    closed: vi.fn(),
    end: { name: '', open: vi.fn() },
    ...change,
  };
  const scope = effectScope();
  const player = scope.run(() => usePlayer(run, start))!;
  const answer = async (option: number) => {
    await player.questions.load(player.index.value);
    player.answerOf(player.index.value)!.items[0]!.chosen = [option];
    player.tapped();
  };
  const leave = () => scope.stop();
  return { run, player, send, answer, leave, closing: () => send.mock.calls.map(([{ submitExam }]) => submitExam) };
}
const tips = () => usePrompt().tips.map(({ text }) => text);

it('marks a choice at once, sends answers in order in the background, and ends once all have arrived', async () => {
  const arrive: (() => void)[] = [];
  const { run, player, send, answer, closing } = play(['choice', 'choice']);
  send.mockImplementation(
    ({ entry: { eid } }) =>
      new Promise((resolve) => {
        arrive.push(() => resolve({ aqid: eid as number, answer: {} }));
      }),
  );
  await answer(4);
  expect(player.current.value).toMatchObject({ isAnswered: true, items: [{ chosen: [4], scores: { own: 0 } }] });
  await player.next();
  await answer(3);
  const end = player.next();
  await vi.waitFor(() => expect(arrive).toHaveLength(1));
  arrive[0]!();
  await vi.waitFor(() => expect(arrive).toHaveLength(2));
  expect(run.end.open).not.toHaveBeenCalled();
  arrive[1]!();
  await end;
  expect(
    [closing(), run.end.open, run.closed].map((one) => (Array.isArray(one) ? one : vi.mocked(one!).mock.calls.length)),
  ).toEqual([[0, 1], 1, 1]);
});

it('with `submitsChoices`, a choice can be changed until the button submits it', async () => {
  const { player, send, answer } = play(['choice'], { submitsChoices: true });
  await answer(4);
  await answer(3);
  expect(player.current.value!.isAnswered).toBe(false);
  await player.submit();
  await vi.waitFor(() =>
    expect(
      send.mock.calls.map(
        ([
          {
            answer: { items },
          },
        ]) => items[0]!.chosen,
      ),
    ).toEqual([[3]]),
  );
});

it('keeps the ticks of a rejected answer that the button submits, and sends them only if the pupil submits them again', async () => {
  const change = { key: 'rejected', submitsChoices: true };
  const first = play(['choice'], change);
  first.send.mockRejectedValueOnce(new RequestFailure('reply'));
  await first.answer(3);
  await first.player.submit();
  await vi.waitFor(() => expect(first.player.current.value!.isAnswered).toBe(false));
  await turns(20);
  first.leave();
  const { player, send } = play(['choice'], change);
  await player.questions.load(0);
  expect([player.answerOf(0)!.items[0]!.chosen, send.mock.calls]).toEqual([[3], []]);
  await player.submit();
  await vi.waitFor(() => expect(send).toHaveBeenCalledOnce());
});

it('lets the pupil answer again if the server rejects a choice, and closes the run only after that', async () => {
  const { run, player, send, answer, closing } = play(['choice', 'choice']);
  send.mockRejectedValueOnce(new RequestFailure('reply', { msg: '系统繁忙' }));
  await answer(3);
  await player.next();
  await answer(3);
  await player.next();
  expect([player.index.value, player.current.value!.isAnswered, run.end.open]).toEqual([
    0,
    false,
    expect.any(Function),
  ]);
  expect(run.end.open).not.toHaveBeenCalled();
  expect(tips()).toContain('第1题没有交上，请重新作答（系统繁忙）');
  await answer(3);
  await player.next();
  await player.next();
  expect(run.end.open).toHaveBeenCalledOnce();
  expect([send.mock.calls.map(([{ entry }]) => entry.eid), closing()]).toEqual([
    [1, 1, 2],
    [0, 0, 1],
  ]);
});

it('sends the last answer after a rejected one that the pupil gives again while another is in flight', async () => {
  const { player, send, answer } = play(['choice', 'choice', 'choice']);
  send.mockRejectedValueOnce(new RequestFailure('reply'));
  await answer(3);
  await vi.waitFor(() => expect(player.current.value!.isAnswered).toBe(false));
  let arrive = () => {};
  send.mockReturnValueOnce(new Promise((resolve) => (arrive = () => resolve({ aqid: 102, answer: {} }))));
  for (const index of [1, 2, 0]) {
    player.index.value = index;
    await answer(3);
  }
  await vi.waitFor(() => expect(send).toHaveBeenCalledTimes(2));
  arrive();
  await vi.waitFor(() => expect(send.mock.calls.map(([{ entry }]) => entry.eid)).toEqual([1, 2, 1, 3]));
});

it('does not hold back the last answer for a rejected one if the pupil may skip exercises', async () => {
  const { player, send, answer } = play(['choice', 'choice'], { maySkip: true });
  send.mockRejectedValueOnce(new RequestFailure('reply'));
  await answer(3);
  await player.next();
  await answer(3);
  await vi.waitFor(() => expect(send.mock.calls.map(([{ entry }]) => entry.eid)).toEqual([1, 2]));
});

it('stays on a written exercise until it is scored, and closes the run with the score of the last one', async () => {
  const { run, player, closing } = play(['written', 'written']);
  await player.questions.load(0);
  await player.next();
  await player.submit();
  await player.next();
  expect(tips()).toEqual(['还没完成答题，请先作答', '请打分完成自评']);
  const score = () => player.appraise(player.current.value!.items[0]!, { score: 0, points: [] });
  await score();
  await player.next();
  await player.questions.load(1);
  await player.submit();
  expect(run.closed).not.toHaveBeenCalled();
  await score();
  expect(vi.mocked(run.appraise!).mock.calls.map(([sent]) => sent)).toEqual([
    { aexid: 201, myScore: 0, points: [] },
    { aexid: 202, myScore: 0, points: [], submitExam: 1 },
  ]);
  await player.next();
  expect([closing(), vi.mocked(run.closed!).mock.calls.length, vi.mocked(run.end.open).mock.calls.length]).toEqual([
    [0, undefined],
    1,
    1,
  ]);
});

it('resends an answer when the network is back, with its original duration', async () => {
  vi.useFakeTimers();
  const { run, player, send, answer } = play(['choice']);
  send.mockImplementation(async () => {
    throw new RequestFailure('transport', { msg: '网络连接失败' });
  });
  await vi.advanceTimersByTimeAsync(2000);
  await answer(3);
  await vi.advanceTimersByTimeAsync(5 * 60_000);
  expect([player.current.value!.isAnswered, run.entries[0]!.aqid]).toEqual([true, undefined]);
  send.mockResolvedValue({ aqid: 9, answer: {} });
  window.dispatchEvent(new Event('online'));
  await vi.advanceTimersByTimeAsync(1);
  expect([run.entries[0]!.aqid, send.mock.calls.at(-1)![0].duration]).toEqual([9, 2000]);
  vi.useRealTimers();
});

it("does not send a queued answer as the next pupil's after a sign-out", async () => {
  markSignedIn();
  const { send, answer } = play(['choice']);
  await answer(3);
  sessions.signIn = undefined;
  markSignedIn();
  await wait(100);
  expect(send).not.toHaveBeenCalled();
});

it('gives up after repeated server errors, so that the choice can be answered again', async () => {
  vi.useFakeTimers();
  const { player, send, answer } = play(['choice']);
  send.mockImplementation(async () => {
    throw new RequestFailure('transport', { msg: '网络连接失败' }, 500);
  });
  await answer(3);
  await vi.advanceTimersByTimeAsync(60_000);
  expect([send.mock.calls.length, player.current.value!.isAnswered]).toEqual([5, false]);
  vi.useRealTimers();
});

it('ignores taps for half a second when an option has turned to the next item', async () => {
  vi.useFakeTimers();
  const items = [1, 2].map((eid) => exercise(eid, 'choice').items[0]!);
  const { player, answer } = play(['choice'], { load: async () => ({ ...exercise(1, 'choice'), items }) });
  await answer(4);
  await vi.advanceTimersByTimeAsync(400);
  expect([player.itemIndex.value, player.isTurning.value]).toEqual([1, true]);
  await vi.advanceTimersByTimeAsync(100);
  expect(player.isTurning.value).toBe(false);
  vi.useRealTimers();
});

it('asks for confirmation before submitting an exercise with unanswered items', async () => {
  const { player, send } = play(['written'], {
    load: async () => ({ ...exercise(1, 'written'), items: [1, 2].map((eid) => exercise(eid, 'written').items[0]!) }),
  });
  await player.questions.load(0);
  player.answerOf(0)!.items[0]!.parts[0]!.push({ type: 'text', text: 'x' });
  for (const button of ['取消', '提交']) {
    const submitting = player.submit();
    const [dialog] = usePrompt().dialogs;
    dialog!.tap(dialog!.buttons.find(({ text }) => text === button)!);
    await submitting;
    expect([send.mock.calls.length, player.itemIndex.value]).toEqual(button === '取消' ? [0, 1] : [1, 0]);
  }
});

it('closes the run with both the last answer and its score if `closedBy` is "both"', async () => {
  const { run, player, closing } = play(['written'], { closedBy: 'both' });
  await player.questions.load(0);
  await player.submit();
  await player.appraise(player.current.value!.items[0]!, { score: 4, points: [] });
  expect([closing(), vi.mocked(run.appraise!).mock.calls[0]![0].submitExam]).toEqual([[1], 1]);
});

it('allows a second try if the run permits it, also for choices submitted with the button', async () => {
  const several = readQuestion({
    id: 1,
    type: 6,
    item: [{ exerciseItemID: 1, score: 4, question: [{ type: 1, options }] }],
  });
  const { player: chooser, send: sendSeveral } = play(['choice'], { tries: 2, load: async () => several });
  await chooser.questions.load(0);
  for (const isLast of [false, true]) {
    chooser.answerOf(0)!.items[0]!.chosen = [1];
    await chooser.submit();
    expect([chooser.current.value!.isAnswered, chooser.answerOf(0)!.items[0]!.chosen]).toEqual([
      isLast,
      isLast ? [1] : [],
    ]);
  }
  await vi.waitFor(() => expect(sendSeveral).toHaveBeenCalledOnce());

  const { player, send, answer } = play(['choice'], { tries: 2 });
  await answer(4);
  expect([player.current.value!.isAnswered, player.answerOf(0)!.items[0]!.chosen, tips()]).toEqual([
    false,
    [],
    ['答案错误，你还有一次做题机会'],
  ]);
  // Otherwise a double tap would use up both tries.
  expect(player.isTurning.value).toBe(true);
  await answer(4);
  await vi.waitFor(() => expect(send).toHaveBeenCalledOnce());
});

it('allows a second try for a wrong choice beside a written item, and keeps what was written', async () => {
  const items = [exercise(1, 'written').items[0]!, exercise(2, 'choice').items[0]!];
  const { player, send } = play(['written'], { tries: 2, load: async () => ({ ...exercise(1, 'written'), items }) });
  await player.questions.load(0);
  const [written, choice] = player.answerOf(0)!.items;
  written!.parts[0]!.push({ type: 'text', text: 'x' });
  choice!.chosen = [4];
  await player.submit();
  expect([send.mock.calls.length, player.itemIndex.value, choice!.chosen, written!.parts[0]!.length]).toEqual([
    0,
    1,
    [],
    1,
  ]);
  choice!.chosen = [4];
  await player.submit();
  expect(send).toHaveBeenCalledOnce();
});

it('resumes after the app was closed, and skips exercises whose answers the server has accepted', async () => {
  lokiService.loadUserDB(1);
  const first = play(['choice', 'choice', 'choice']);
  await first.answer(3);
  await first.player.next();
  await vi.waitFor(() => expect(first.run.entries[0]!.aqid).toBe(101));
  const entries = [1, 2, 3].map((eid) => ({ eid }));
  useNavigation().canGoBack = false;
  const again = effectScope().run(() => usePlayer({ ...first.run, entries }, 0))!;
  expect([again.index.value, entries[0]]).toEqual([1, { eid: 1, aqid: 101 }]);
});

it('shows an exercise as answered if the answer arrived after the pupil had left, also after a later reload', async () => {
  lokiService.loadUserDB(1);
  const { run, send, answer, leave } = play(['choice']);
  await answer(3);
  leave();
  const { player } = play(['choice'], { key: run.key });
  await vi.waitFor(() => expect(send).toHaveBeenCalled());
  await wait(0);
  const reloaded = play(['choice'], { key: run.key });
  expect(reloaded.run.entries).toEqual([{ eid: 1, aqid: 101 }]);
  await player.questions.load(0);
  expect(player.current.value!.isAnswered).toBe(true);
});

it.each(['choice', 'written'] as const)(
  'sends a %s answer only once if the pupil leaves and returns while an earlier one is in flight',
  async (kind) => {
    const { run, send, answer, leave, player: first } = play(['choice', kind]);
    let arrive = () => {};
    send.mockReturnValueOnce(
      new Promise((resolve) => {
        arrive = () => resolve({ aqid: 101, answer: {} });
      }),
    );
    await answer(3);
    await first.next();
    if (kind === 'choice') await answer(3);
    else void first.questions.load(1).then(first.submit);
    await vi.waitFor(() => expect(send).toHaveBeenCalledOnce());
    leave();
    const { player } = play(['choice', kind], { key: run.key, send });
    const loaded = [0, 1].map(player.questions.load);
    await wait(100);
    arrive();
    await Promise.all(loaded);
    await wait(100);
    expect([send.mock.calls.length, player.questions.at(1)!.isAnswered]).toEqual([2, true]);
  },
);

/** Leaves a run as a page reload does, which also empties the memory. */
async function reload(leave: () => void) {
  // Let the drafts be written.
  await wait(150);
  leave();
  serviceManager.clearCache();
  lokiService.loadUserDB(1);
  useNavigation().canGoBack = false;
}

it('after a reload on the last exercise, sends the earlier answers first, because the last one closes the run', async () => {
  lokiService.loadUserDB(1);
  const { run, player, send, answer, leave, closing } = play(['choice', 'choice', 'choice']);
  send.mockReturnValueOnce(new Promise(() => {}));
  await wait(20);
  for (const index of [0, 1, 2]) {
    player.index.value = index;
    await answer(3);
  }
  await reload(leave);
  const load: Run['load'] = async (entry) => {
    await wait(entry.eid === 1 ? 50 : 0);
    return run.load(entry);
  };
  const again = effectScope().run(() => usePlayer({ ...run, load }, 0))!;
  await again.questions.load(again.index.value);
  await vi.waitFor(() => expect(closing()).toEqual([0, 0, 0, 1]));
  const sent = send.mock.calls.map(([{ entry, duration }]) => [entry.eid, duration]);
  expect(
    sent.filter(([eid]) => eid === 1),
    'the same duration',
  ).toEqual([sent[0], sent[0]]);
});

it('after a reload, sends the last answer and ends the run although an earlier exercise is open, if the pupil may skip it', async () => {
  lokiService.loadUserDB(1);
  const { run, player, send, answer, leave } = play(['choice', 'choice'], { maySkip: true, submitsChoices: true });
  send.mockReturnValueOnce(new Promise(() => {}));
  await answer(3);
  await player.next();
  await answer(3);
  await player.submit();
  await reload(leave);
  const again = effectScope().run(() => usePlayer(run, 0))!;
  await Promise.all([0, 1].map(again.questions.load));
  await vi.waitFor(() => expect(send.mock.calls.map(([{ entry }]) => entry.eid)).toEqual([2, 2]));
  await again.next();
  expect(run.end.open).toHaveBeenCalled();
});

it.each(['before', 'after'])(
  'sends the last answer only after an earlier one that was refused %s the pupil left',
  async (moment) => {
    lokiService.loadUserDB(1);
    const { run, player, send, answer, leave, closing } = play(['choice', 'choice']);
    send.mockRejectedValueOnce(new RequestFailure('reply'));
    await answer(3);
    await player.next();
    await answer(3);
    if (moment === 'before') await wait(300);
    leave();
    await wait(300);
    const next = play(['choice', 'choice'], { key: run.key, send });
    await Promise.all([0, 1].map(next.player.questions.load));
    await wait(100);
    if (moment === 'before') await next.answer(3);
    await vi.waitFor(() => expect(closing()).toEqual([0, 0, 1]));
  },
);

it.each([
  ['has', 101],
  ["doesn't have", undefined],
])(
  'sends the last answer only once if the pupil returns while an earlier one, refused at first, is sent again and the platform %s it',
  async (_what, aqid) => {
    const { run, player, send, answer, leave, closing } = play(['choice', 'choice']);
    send.mockRejectedValueOnce(new RequestFailure('reply'));
    await answer(3);
    await player.next();
    await answer(3);
    // Let the first answer be refused, and the last one be held back until it is given again.
    await wait(300);
    let arrive = () => {};
    send.mockReturnValueOnce(new Promise((resolve) => (arrive = () => resolve({ aqid: 101, answer: {} }))));
    player.index.value = 0;
    await answer(3);
    await vi.waitFor(() => expect(send).toHaveBeenCalledTimes(2));
    leave();
    const next = play(['choice', 'choice'], { key: run.key, send, entries: [{ eid: 1, aqid }, { eid: 2 }] });
    const loaded = [0, 1].map(next.player.questions.load);
    await wait(100);
    arrive();
    await Promise.all(loaded);
    await wait(200);
    expect(closing()).toEqual([0, 0, 1]);
  },
);

it('opens an exercise while the answer to an earlier one is still being sent', async () => {
  const { run, send, answer, leave } = play(['choice', 'choice', 'choice']);
  send.mockReturnValueOnce(new Promise(() => {}));
  await answer(3);
  await wait(150);
  leave();
  const { player } = play(['choice', 'choice', 'choice'], { key: run.key }, 1);
  await player.questions.load(1);
  expect(player.current.value!.isAnswered).toBe(false);
});
