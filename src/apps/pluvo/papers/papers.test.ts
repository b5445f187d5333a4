import { beforeEach, expect, it, vi } from 'vitest';
import { pressBack } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { useUser } from '@/core/session';
import { serviceManager } from '@/core/storage';
import {
  draftsOf,
  firstOpen,
  isDone,
  takeUpDraft,
  useAnswerSheet,
  type AnswerSheet,
} from '@/features/academy/answerSheet/useAnswerSheet';
import { testAnswersOptions } from '@/features/academy/testResults/options';
import SelfScoringScreen from '@/features/academy/testResults/SelfScoringScreen.vue';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { openScreen } from '../../../../tests/openScreen';
import { platform } from '../../../../tests/platform';
import { turns } from '../../../../tests/turns';
import { ownAnswers } from './answers';
import { paperOptions, type PaperScreenParams } from './paperOptions';
import PaperScreen from './PaperScreen.vue';
import ScanScreen from './ScanScreen.vue';

const choice = (id: number, more = {}) => ({
  id,
  type: 1,
  item: [{ exerciseItemID: id * 10, type: 1, question: [{ id: id * 100, options: [{ id: 1 }, { id: 2 }], ...more }] }],
});
const written = { id: 3, type: 4, item: [{ exerciseItemID: 30, type: 3, question: [{ id: 300 }, { id: 301 }] }] };
const paper = {
  id: 7,
  aeid: 5,
  used: 125_400,
  topic: [{ exercises: [choice(1), choice(2)] }, { exercises: [written] }],
};

/** For a knowledge point's paper, `examID` is at the top level of the reply. */
const reply = { data: paper, examID: 8 };

const save = 'selvo/evaluation/saveAnswerExam';
const back = vi.fn();
let go: ReturnType<typeof fakeNavigation>;

beforeEach(() => {
  back.mockReset();
  go = fakeNavigation({ back });
  useUser().loginEnd({ ssk: 'pupil', data: { uid: 9 } });
  for (const route of ['examDetail', 'createTagExam', 'getScheduleExam'])
    platform.answer(`selvo/evaluation/${route}`, reply);
  platform.answer(save, { data: { aeid: 0, answerExam: { id: 71 } } });
});

async function open(params: PaperScreenParams = { examID: '7' }) {
  const options = paperOptions(params);
  const [loaded, draft] = await Promise.all([options.load(), draftsOf(options.key).read()]);
  let sheet!: AnswerSheet;
  const { close } = openScreen({
    setup() {
      sheet = useAnswerSheet(options, loaded!, draft);
      return () => undefined;
    },
  });
  return { sheet, close, options, questions: loaded!.questions };
}

const tap = (text: string) => {
  const dialog = usePrompt().dialogs.at(-1)!;
  dialog.tap(dialog.buttons.find((button) => button.text === text)!);
};
const sent = () => JSON.parse(platform.calls.filter(({ route }) => route === save).at(-1)!.params.data!);

it.each([
  [{ examID: '7' }, { sceneID: 128 }, 7, null, 'main.studentReport', { answerExamID: '71', type: 'exam' }],
  [
    { pAeid: '4', tagID: '6' },
    { sceneID: 133, pAeid: '4', tagID: '6' },
    8,
    null,
    'main.tagReport',
    { answerExamID: '4', tagID: '6' },
  ],
  [
    { examID: '7', type: 'assessment', exerData: '{"typeID":2}' },
    { sceneID: 134 },
    7,
    5,
    'main.assessmentReport',
    { answerExamID: '71', type: 'assessment' },
  ],
  [{ examID: '7', sceneID: '1' }, { sceneID: 135 }, 7, null, 'main.scanReport', { answerExamID: '71' }],
  [
    { examID: '7', sceneID: '136', taskRecordID: '3' },
    { sceneID: 136, taskRecordID: '3' },
    7,
    null,
    'main.scanReport',
    { answerExamID: '71', taskRecordID: '3' },
  ],
])(
  'a paper opened with %j is sent with the right sceneID and opens its report',
  async (params, fields, examID, answerExamID, state, report) => {
    const { sheet, close } = await open(params);
    void sheet.handIn();
    tap('确定交卷');
    await vi.waitFor(() => expect(go).toHaveBeenCalledWith(state, report, { replace: true }));
    expect(sent()).toMatchObject({
      ...fields,
      save: 1,
      exam: { examID, answerExamID, exercises: [{ noAnswerSave: 1 }, {}, {}] },
    });
    expect(sent().used).toBeGreaterThanOrEqual(125_400);
    close();
  },
);

it('if the report failed to open, handing in again reopens it without resending, and going back works', async () => {
  const { sheet, close } = await open();
  void sheet.handIn();
  tap('确定交卷');
  await vi.waitFor(() => expect(go).toHaveBeenCalledOnce());
  await sheet.handIn();
  expect([go.mock.calls[1], platform.routes().filter((route) => route === save).length]).toEqual([go.mock.calls[0], 1]);
  await sheet.back();
  expect(back).toHaveBeenCalledOnce();
  close();
});

it('stores the elapsed time in the draft, even while no answer changes', async () => {
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval', 'Date'] });
  const { sheet, close, options } = await open({ examID: '9' });
  sheet.answers[0]!.items[0]!.chosen = [1];
  await vi.waitFor(async () => expect(await draftsOf(options.key).read()).toBeDefined());
  vi.advanceTimersByTime(60_000);
  await vi.waitFor(async () =>
    expect((await draftsOf(options.key).read())!.used).toBeGreaterThanOrEqual(paper.used + 60_000),
  );
  close();
  vi.useRealTimers();
});

it('saving sends the changed answers, including those of an interrupted visit', async () => {
  platform.answer(save, { status: 1 });
  const first = await open();
  first.sheet.answers[1]!.items[0]!.chosen = [2];
  await vi.waitFor(async () => expect(await draftsOf(first.options.key).read()).toBeDefined());
  first.close();
  await vi.waitFor(() => expect(platform.routes().filter((route) => route === save)).toHaveLength(2));
  // Let the interrupted visit finish writing its draft, because a late write would restore it after the next visit's save.
  await turns();
  platform.answer(save);

  const { sheet, close, options } = await open();
  void sheet.back();
  tap('下次继续做');
  await vi.waitFor(() => expect(go).toHaveBeenCalledWith('main.examPaperList', {}, { replace: true }));
  expect(sent()).toMatchObject({ save: 0, exam: { exercises: [null, { exerciseID: 2, items: [{ option: [2] }] }] } });
  await vi.waitFor(async () => expect(await draftsOf(options.key).read()).toBeUndefined());
  close();
});

it('stays open if the user presses back while it is saved, to answer on', async () => {
  let reply = () => {};
  platform.answer(
    save,
    () =>
      new Promise((resolve) => {
        reply = () => resolve({});
      }),
  );
  const { sheet, close } = await open();
  sheet.answers[0]!.items[0]!.chosen = [1];
  void sheet.back();
  tap('下次继续做');
  await vi.waitFor(() => expect(platform.routes()).toContain(save));
  pressBack();
  reply();
  await vi.waitFor(() => expect(usePrompt().tips.map(({ text }) => text)).toContain('保存成功'));
  expect(go).not.toHaveBeenCalled();
  close();
});

it('keeps an answer whose save arrives while the paper is opened again', async () => {
  const params = { examID: '10' };
  const { sheet, close } = await open(params);
  sheet.answers[0]!.items[0]!.chosen = [1];
  const replies: Record<string, () => void> = {};
  const hold = (route: string, reply: object) =>
    platform.answer(route, () => new Promise((resolve) => (replies[route] = () => resolve(reply))));
  hold(save, {});
  close();
  await vi.waitFor(() => expect(replies).toHaveProperty([save]));
  const load = 'selvo/evaluation/examDetail';
  hold(load, reply);
  const second = openScreen(PaperScreen, params);
  await vi.waitFor(() => expect(replies).toHaveProperty([load]));
  replies[save]!();
  await turns();
  replies[load]!();
  // The paper opens at the first unanswered question.
  await vi.waitFor(() => expect(second.root.textContent).toContain('2 / 3'));
  second.close();
});

it('leaving without saving discards the draft of a paper, but keeps that of a diagnosis', async () => {
  for (const [params, answer, isKept] of [
    [{ examID: '7' }, '退出练习', false],
    [{ type: 'assessment', exerData: '{}' }, '是', true],
  ] as const) {
    const { sheet, close, options } = await open(params);
    sheet.answers[0]!.items[0]!.chosen = [1];
    void sheet.back();
    tap(answer);
    close();
    await vi.waitFor(async () => expect(Boolean(await draftsOf(options.key).read())).toBe(isKept));
  }
  expect(platform.routes()).not.toContain(save);
});

it('asks whether to keep the answers when reopening a paper whose hand-in was interrupted', async () => {
  for (const [choice, isKept] of [
    ['接着做', true],
    ['重新作答', false],
  ] as const) {
    const { sheet, close, options } = await open();
    platform.answer(save, () => {
      // An upload ends while the hand-in is in flight.
      sheet.answers[2]!.items[0]!.parts[0]!.push({ type: 'picture', file: 'data:1', url: 'https://files.test/1.jpg' });
      throw Object.assign(new Error('offline'), { httpStatus: 0 });
    });
    sheet.answers[0]!.items[0]!.chosen = [1];
    void sheet.handIn();
    tap('确定交卷');
    await vi.waitFor(() => expect(usePrompt().dialogs.at(-1)?.title).toBe('结果未知'));
    tap('知道了');
    close();
    const draft = takeUpDraft(options.key);
    await vi.waitFor(() => tap(choice));
    expect(Boolean(await draft)).toBe(isKept);
    expect(Boolean(await draftsOf(options.key).read())).toBe(isKept);
  }
});

it("doesn't open the paper for the next user if the session is lost during that question", async () => {
  await draftsOf('lost').write({ answers: [], used: 0, isHandingIn: true });
  const opened = vi.fn();
  void takeUpDraft('lost').then(opened);
  await vi.waitFor(() => expect(usePrompt().dialogs).toHaveLength(1));
  serviceManager.clearCache();
  usePrompt().dialogs[0]!.close();
  await turns();
  expect(opened).not.toHaveBeenCalled();
});

it('remembers that a hand-in may have arrived, even if the pupil left before it was sent', async () => {
  const { sheet, close, options } = await open({ examID: '11' });
  platform.answers.delete(save);
  let load = () => {};
  platform.answer('selvo/evaluation/examDetail', () => new Promise((resolve) => (load = () => resolve(reply))));
  sheet.answers[0]!.items[0]!.chosen = [1];
  void sheet.handIn();
  tap('确定交卷');
  await vi.waitFor(() => expect(platform.routes()).toHaveLength(2));
  close();
  load();
  await vi.waitFor(() => expect(usePrompt().dialogs.at(-1)?.title).toBe('结果未知'));
  tap('知道了');
  await turns();
  expect(await draftsOf(options.key).read()).toMatchObject({ isHandingIn: true });
});

it('completes the hand-in even if the pupil leaves while it is in flight', async () => {
  let answer = (_: object) => {};
  platform.answer(
    save,
    () =>
      new Promise<object>((resolve) => {
        answer = resolve;
      }),
  );
  const { sheet, close, options } = await open();
  sheet.answers[0]!.items[0]!.chosen = [2];
  void sheet.handIn();
  tap('确定交卷');
  await vi.waitFor(() => expect(platform.routes()).toContain(save));
  close();
  answer({ data: { answerExamID: 5 } });
  await vi.waitFor(async () => expect(await draftsOf(options.key).read()).toBeUndefined());
  expect(platform.calls.filter(({ route }) => route === save)).toHaveLength(1);
});

it('keeps the draft if the hand-in is rejected or the phone is offline', async () => {
  const offline = vi.spyOn(navigator, 'onLine', 'get');
  for (const [isOnline, answer] of [
    [true, { status: 1 }],
    [false, undefined],
  ] as const) {
    const { sheet, close, options } = await open();
    if (answer) platform.answer(save, answer);
    else platform.answers.delete(save);
    offline.mockReturnValue(isOnline);
    sheet.answers[0]!.items[0]!.chosen = [1];
    void sheet.handIn();
    tap('确定交卷');
    await vi.waitFor(() => expect(usePrompt().tips.at(-1)?.text).toBe('提交失败'));
    await vi.waitFor(async () => expect(await draftsOf(options.key).read()).toMatchObject({ isHandingIn: false }));
    close();
    usePrompt().tips.length = 0;
  }
  offline.mockRestore();
});

it('resumes at the first unanswered item, and counts a comprehensive question as done only when all its parts are', async () => {
  const {
    sheet: { answers },
    questions,
    close,
  } = await open();
  answers[0]!.items[0]!.chosen = [1];
  answers[1]!.items[0]!.chosen = [1];
  expect(firstOpen(questions, answers)).toEqual({ index: 2, itemIndex: 0 });
  answers[2]!.items[0]!.parts[0]!.push({ type: 'text', text: '一' });
  expect(questions.map((question, index) => isDone(question, answers[index]!))).toEqual([true, true, false]);
  expect(firstOpen(questions, answers)).toEqual({ index: 0, itemIndex: 0 });
  close();
});

it('skipping self-scoring gives 0 to the unscored answers only, and opens the report', async () => {
  testAnswersOptions.choose(ownAnswers);
  const entry = (type: number, hasSelfScore: number | undefined, ...aexids: number[]) => ({
    type,
    hasSelfScore,
    answerQuestionID: 9,
    answerExercises: aexids.map((aexid) => ({ aexid })),
  });
  platform.answer('selvo/evaluation/getAnswerExamDetail', {
    data: { exercises: [{ examItemMap: [entry(1, undefined, 1), entry(3, 1, 2), entry(2, 0, 3), entry(4, 1, 5, 4)] }] },
  });
  // The pupil has already scored answer 5.
  platform.answer('selvo/evaluation/detail', {
    data: {
      item: [
        { type: 3, answerExerciseID: 5, self: 3 },
        { type: 3, answerExerciseID: 4 },
      ],
    },
  });
  platform.answer('selvo/evaluation/selfAppraises');
  const { root, close } = openScreen(SelfScoringScreen, { aeid: '71', sceneID: '135' });
  const button = (text: string) =>
    [...root.querySelectorAll('button')].find(({ textContent }) => textContent?.includes(text));
  await vi.waitFor(() => expect(button('跳过')).toBeDefined());
  expect([...root.querySelectorAll('.mark')].map((mark) => mark.ariaLabel ?? mark.getAttribute('aria-label'))).toEqual([
    '第2题 未评',
    '第3题 已评',
    '第4题 未评',
  ]);
  button('跳过')!.click();
  await vi.waitFor(() => tap('确认'));
  await vi.waitFor(() => expect(go).toHaveBeenCalledWith('main.scanReport', { answerExamID: '71' }, { replace: true }));
  const { params } = platform.calls.find(({ route }) => route.endsWith('selfAppraises'))!;
  expect(Object.entries(params).filter(([name]) => name.startsWith('data[appraise]'))).toEqual([
    ['data[appraise][0][0][aexid]', '2'],
    ['data[appraise][0][0][myscore]', '0'],
    ['data[appraise][0][1][aexid]', '4'],
    ['data[appraise][0][1][myscore]', '0'],
  ]);
  close();
});

it('warns that the result is deleted too if a scanned test was handed in after the list loaded', async () => {
  const test = (status: number) => ({ data: { list: [{ answerExamID: 5, examID: 7, name: '诊断卷', status }] } });
  platform.answer('selvo/evaluation/getEvaluationList', test(0));
  const { root, close } = openScreen(ScanScreen);
  const remove = () => root.querySelector<HTMLElement>('[aria-label="删除诊断卷"]');
  await vi.waitFor(() => expect(remove()).not.toBeNull());
  platform.answer('selvo/evaluation/getEvaluationList', test(1));
  remove()!.click();
  await vi.waitFor(() => expect(usePrompt().dialogs[0]?.body).toContain('成绩会一起删除'));
  close();
});
