import { effectScope } from 'vue';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { pressBack, setNavigation, type Navigation } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { useUser } from '@/core/session';
import { wait } from '@/core/wait';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { openScreen } from '../../../../tests/openScreen';
import { platform, type SentCall } from '../../../../tests/platform';
import { turns } from '../../../../tests/turns';
import AnswerSheet from './AnswerSheet.vue';
import AnswerSheetScreen from './AnswerSheetScreen.vue';
import { loadSheet, type Outcome, type SheetParams } from './loadSheet';
import { openedTest, type OpenedTest } from './openedTest';
import { useAnswerSheet } from './useAnswerSheet';
import { useWayToResult } from './useWayToResult';

/** A paper with one written question. */
const writtenPaper = {
  eid: 7,
  spend: 3600,
  topic: [{ exercises: [{ id: 3, type: 3, item: [{ exerciseItemID: 31, type: 3, question: [{ id: 32 }] }] }] }],
};
const paper = {
  eid: 7,
  spend: 3600,
  topic: [
    {
      exercises: [
        {
          id: 2,
          type: 1,
          item: [{ exerciseItemID: 21, type: 1, options: [{ id: 5 }, { id: 6 }], question: [{ id: 22 }] }],
        },
      ],
    },
  ],
};
const routes = {
  save: 'submitExam/saveAnswer',
  handIn: 'dsapi/sjob/submitExam2',
  stored: 'dsapi/exam/hasSave',
  hosts: 'submitExam/getHost',
  status: 'tms/exam/getRecordStatus',
};

let scope = effectScope();
let now = 0;
/** Each test uses its own school, because submit hosts are cached per school. */
let school = 0;

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'setInterval', 'clearTimeout', 'clearInterval', 'Date'] });
  now = Date.now();
  upload = async () => 'https://files.test/1.jpg';
  scope = effectScope();
  setNavigation({ state: { name: 'main.home' } } as Navigation);
  useUser().loginEnd({
    ssk: 'parent',
    data: {
      uid: 9,
      children: [{ uid: 1, ssk: 'a', bvinfo: { uid: 10, ssk: 'aa', host: `https://school${++school}.test` } }],
    },
  });
  platform.answer('dsapi2/exam/getExam', { data: paper });
  platform.answer('submitExam/getRecentAnswer');
  platform.answer('teachingV3/class/getOrCreateAeid', { data: { aeid: 70 } });
  for (const route of [routes.save, routes.hosts]) platform.answer(route);
  platform.answer(routes.handIn, { data: { aeid: 0, answerExam: { id: '71' } } });
  platform.answer(routes.stored, { data: { result: 1 } });
});
afterEach(async () => {
  scope.stop();
  await written();
});

const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms);
const count = (route: string) => platform.routes().filter((one) => one === route).length;
const dialog = () => usePrompt().dialogs.at(-1);
/** Waits for the device's storage, which doesn't follow the fake timers. */
const written = () => turns(20);
const tap = async (text: string) => {
  const { buttons, tap: press } = dialog()!;
  press(buttons.find((button) => button.text === text)!);
  await pass(0);
};
const sent = ({ params }: SentCall) => JSON.parse(params.data ?? params['data[content]']!);

/** Stub for uploading the child's files. Tests set it to `stalled` to simulate an upload that never ends. */
let upload = async () => 'https://files.test/1.jpg';
const stalled = () => new Promise<string>(() => {});
const picture = { type: 'picture', file: 'data:1' } as const;

async function open(params: SheetParams = {}) {
  const ends = { handedIn: vi.fn(), closed: vi.fn(), showOverview: vi.fn() };
  const loading = loadSheet({ examID: '7', ...params });
  await vi.waitFor(async () => pass(1));
  const sheet = (await loading)!;
  sheet.classroom.upload = upload;
  return { ...scope.run(() => useAnswerSheet(sheet, params, ends))!, ends };
}

describe('a homework paper', () => {
  it('is handed in once, and nothing else is sent meanwhile', async () => {
    // The platform may give 0 as the answer record of a paper that isn't begun yet.
    const { submit, save, answers, ends } = await open({ itemid: '3', aeid: '0' });
    answers[0]!.items[0]!.chosen = [6];
    platform.answer(routes.handIn, () => {
      platform.answer(routes.handIn, { data: { aeid: 0, answerExam: { id: '71' } } });
      throw new Error('offline');
    });
    void submit();
    void submit();
    await pass(1000);
    void save();
    await pass(4000);
    expect([count(routes.handIn), count(routes.save)]).toEqual([2, 0]);
    expect(ends.handedIn.mock.calls).toEqual([[{ aeid: '71', isWithheld: false }, 'here']]);
    expect(sent(platform.calls.filter(({ route }) => route === routes.handIn)[1]!)).toMatchObject({
      ssk: 'aa',
      save: 1,
      sceneID: 1,
      assignmentItemID: '3',
      exam: {
        examID: 7,
        answerExamID: 70,
        exercises: [{ exerciseID: 2, items: [{ exerciseItemID: 21, option: [6] }] }],
      },
    });
    scope.stop();
    await pass(1000);
    expect(count(routes.save)).toBe(0);
  });

  it('stays open if the user presses back while it is saved, to answer on', async () => {
    const back = vi.fn();
    fakeNavigation({ back });
    platform.answer(routes.save, async () => {
      await wait(1000);
      return {};
    });
    const loading = loadSheet({ examID: '7' });
    await vi.waitFor(async () => pass(1));
    const { root, close } = openScreen(AnswerSheet, {}, { sheet: await loading, params: {} });
    [...root.querySelectorAll('button')].find(({ textContent }) => textContent === '下次继续做')!.click();
    await pass(500);
    pressBack();
    await pass(1000);
    expect(usePrompt().tips.map(({ text }) => text)).toEqual(['保存成功']);
    expect(back).not.toHaveBeenCalled();
    close();
  });

  it('is saved even if an earlier visit, which was left while it loaded, gets its paper only now', async () => {
    let arrive = () => {};
    platform.answer('dsapi2/exam/getExam', () => new Promise((resolve) => (arrive = () => resolve({ data: paper }))));
    const { close } = openScreen(AnswerSheetScreen, { examID: '7' });
    await vi.waitFor(() => expect(count('dsapi2/exam/getExam')).toBe(1));
    close();
    platform.answer('dsapi2/exam/getExam', { data: paper });
    const { answers, save } = await open();
    arrive();
    await written();
    answers[0]!.items[0]!.chosen = [6];
    await save();
    expect(count(routes.save)).toBe(1);
  });

  it('stays open when the platform does not confirm the hand-in', async () => {
    platform.answer(routes.stored, { data: { result: 0 } });
    const { submit, phase } = await open();
    const before = count(routes.stored);
    void submit();
    await tap('确定');
    await pass(61_000);
    expect([dialog()!.body, phase.value, count(routes.stored) - before]).toEqual([
      expect.stringContaining('当前服务器繁忙'),
      'answering',
      31,
    ]);
  });

  it.each([
    ['counts as handed in here', false, undefined],
    ['tells that later changes were not submitted, and keeps them,', true, '这里的答案没有再次提交'],
  ])('%s if the platform confirms the hand-in late', async (_what, isEdited, note) => {
    // Use a separate answer record, because the changes stay in its draft.
    platform.answer('teachingV3/class/getOrCreateAeid', { data: { aeid: 73 } });
    platform.answer(routes.stored, { data: { result: 0 } });
    const { submit, answers, ends } = await open();
    void submit({ isForced: true });
    await pass(61_000);
    await tap('稍后提交');
    platform.answer(routes.stored, { data: { result: 1 } });
    if (isEdited) answers[0]!.items[0]!.chosen = [6];
    void submit({ isForced: true });
    await pass(3000);
    if (note) {
      expect(dialog()!.body).toContain(note);
      await tap('知道了');
    }
    expect([count(routes.handIn), ends.handedIn.mock.calls.map(([, from]) => from)]).toEqual([
      1,
      [isEdited ? 'elsewhere' : 'here'],
    ]);
    await written();
    expect((await open()).answers[0]!.items[0]!.chosen).toEqual(isEdited ? [6] : []);
  });

  it('is autosaved after a change, even if the submit hosts cannot be loaded, and saved again on leaving', async () => {
    platform.answers.delete(routes.hosts);
    const { answers } = await open();
    await pass(86_400_000);
    expect(count(routes.save)).toBe(0);
    answers[0]!.items[0]!.chosen = [6];
    await pass(900_000);
    expect(count(routes.save)).toBe(1);
    answers[0]!.items[0]!.chosen = [5];
    scope.stop();
    await pass(2_000_000);
    expect(count(routes.save)).toBe(2);
  });

  it('counts as handed in if the app was closed during the hand-in and the platform has it', async () => {
    platform.answer(routes.stored, { data: { result: 0 } });
    const { submit } = await open();
    void submit({ isForced: true });
    await vi.waitFor(async () => {
      await pass(100);
      expect(count(routes.handIn)).toBe(1);
    });
    await written();
    platform.answer(routes.stored, { data: { result: 1 } });
    expect(await loadSheet({ examID: '7' })).toMatchObject({ isOver: 'here' });
    expect((await loadSheet({ examID: '7' }))!.isOver).toBeUndefined();
  });

  it('restores answers that never reached the platform', async () => {
    platform.answers.delete(routes.save);
    const first = await open();
    first.answers[0]!.items[0]!.chosen = [5];
    scope.stop();
    await pass(2000);
    await written();
    scope = effectScope();
    const second = await open();
    expect(second.answers[0]!.items[0]!.chosen).toEqual([5]);
    // Meanwhile another phone has given a different answer.
    platform.answer('submitExam/getRecentAnswer', {
      data: {
        exam: {
          submit: now - 5000,
          exercises: [{ exerciseID: '2', items: [{ exerciseItemID: '21', option: ['6'] }] }],
        },
      },
    });
    void second.save();
    scope.stop();
    await pass(2000);
    await written();
    // The user is asked once the paper is open again, not on the screen that follows it.
    expect(dialog()).toBeUndefined();
    scope = effectScope();
    const { answers } = await open();
    expect(dialog()!.body).toContain('第1题');
    await tap('别处的答案');
    expect(answers[0]!.items[0]!.chosen).toEqual([6]);
  });
});

it('a class test updates its own list entry, but not that of another paper', async () => {
  openedTest.value = { examID: '7', scanid: 4, answerStatus: 0 };
  platform.answer(routes.stored, { data: { result: 0 } });
  const first = await open({ type: 'correct', method: '1' });
  await first.save();
  expect(openedTest.value).toMatchObject({ answerStatus: 1 });
  const { submit, answers } = first;
  answers[0]!.items[0]!.chosen = [6];
  void submit();
  await pass(3000);
  expect(sent(platform.calls.find(({ route }) => route === routes.handIn)!)).toMatchObject({
    scanExamID: 4,
    method: '1',
    sceneID: 2,
  });
  platform.answer(routes.stored, { data: { result: 1 } });
  await vi.waitFor(async () => {
    await pass(3000);
    expect(first.ends.handedIn).toHaveBeenCalled();
  });

  openedTest.value = { examID: 8, answerStatus: 0 };
  const { save } = await open({ type: 'correct' });
  await save();
  expect(openedTest.value).toEqual({ examID: 8, answerStatus: 0 });
});

describe('a paper that may also be answered on another phone', () => {
  const card = { itemid: '3', assignmentItemID: '3', assignmentId: '5' };
  const test = { aeid: '70', type: 'correct' };

  /**
   * Makes the homework and the class test list report the paper as handed in or only saved. The
   * app needs them, because `routes.stored` can't tell the two apart.
   */
  function listed(isDone: boolean) {
    platform.answer('teachingV3/stuhomework/detail', {
      data: {
        detail: { items: [{ assignmentItemID: 3, status: Number(isDone), [isDone ? 'aeid' : 'doingAeid']: 70 }] },
      },
    });
    platform.answer('evaluation/stuScanExam/list', { data: { list: [{ aeid: 70, answerStatus: isDone ? 2 : 1 }] } });
  }

  beforeEach(() => {
    openedTest.value = { aeid: 70 };
  });

  it.each<[string, SheetParams, boolean, string | undefined]>([
    ['class test that was handed in cannot be answered again', test, true, 'elsewhere'],
    ['homework that was handed in cannot be answered again', card, true, 'elsewhere'],
    ['class test that was only saved can be continued', test, false, undefined],
    ['homework that was only saved can be continued', card, false, undefined],
    ['homework that is opened for redoing can be answered again', { itemid: '3', assignmentId: '5' }, true, undefined],
  ])('a %s', async (_what, params, isDone, isOver) => {
    listed(isDone);
    expect((await loadSheet({ examID: '7', ...params }))!.isOver).toBe(isOver);
  });

  it('a class test that is not begun opens, although one with the same paper and answer record was handed in', async () => {
    openedTest.value = { examID: 7 };
    listed(true);
    expect((await loadSheet({ examID: '7', type: 'correct' }))!.isOver).toBeUndefined();
  });

  it.each<[string, OpenedTest, object[]]>([
    ['got its answer record only after it was listed', { examID: 7 }, [{ aeid: 70, answerStatus: 1 }]],
    [
      'shares its answer record with one that was handed in',
      { examID: 7, aeid: 70, scanid: 6 },
      [
        { aeid: 70, scanid: 5, answerStatus: 2 },
        { aeid: 70, scanid: 6, answerStatus: 1 },
      ],
    ],
  ])('is handed in again after a lost hand-in, as a class test that %s', async (_what, opened, list) => {
    openedTest.value = opened;
    platform.answer('evaluation/stuScanExam/list', { data: { list } });
    platform.answer(routes.stored, { data: { result: 0 } });
    const { submit, ends } = await open({ type: 'correct' });
    // The paper is saved before it is handed in.
    platform.answer(routes.stored, { data: { result: 1 } });
    platform.answer(routes.handIn, () => {
      platform.answer(routes.handIn, { data: { aeid: 70 } });
      throw new Error('offline');
    });
    void submit({ isForced: true });
    await pass(6000);
    expect([count(routes.handIn), ends.handedIn.mock.calls.length]).toEqual([2, 1]);
  });

  it('leaves no draft if the sheet was closed during the hand-in', async () => {
    listed(false);
    const { submit, answers } = await open(card);
    answers[0]!.items[0]!.chosen = [6];
    platform.answer(routes.handIn, async () => {
      await wait(3000);
      listed(true);
      return { data: { aeid: 0, answerExam: { id: '71' } } };
    });
    void submit();
    await pass(1000);
    scope.stop();
    await pass(5000);
    await written();
    scope = effectScope();
    listed(false);
    expect([count(routes.handIn), (await open(card)).answers[0]!.items[0]!.chosen]).toEqual([1, []]);
  });

  it('is not taken for handed in if the hand-in may be lost and only the homework can tell', async () => {
    // Use a separate answer record, because the draft stays.
    platform.answer('teachingV3/class/getOrCreateAeid', { data: { aeid: 74 } });
    listed(false);
    const { submit } = await open(card);
    platform.answers.delete(routes.handIn);
    void submit({ isForced: true });
    await pass(1000);
    await written();
    scope.stop();
    platform.answers.delete('teachingV3/stuhomework/detail');
    await expect(loadSheet({ examID: '7', ...card })).rejects.toThrow();
  });

  it('is not saved by a visit that was left, once the next one has begun', async () => {
    const { answers } = await open();
    answers[0]!.items[0]!.chosen = [5];
    platform.answer('submitExam/getRecentAnswer', async () => {
      await wait(1000);
      return {};
    });
    scope.stop();
    await pass(100);
    await written();
    const loaded = vi.fn();
    void loadSheet({ examID: '7' }).then(loaded);
    await vi.waitFor(async () => {
      await pass(500);
      expect(loaded).toHaveBeenCalledWith(expect.objectContaining({ draft: expect.anything() }));
    });
    await pass(60_000);
    expect(count(routes.save)).toBe(0);
  });

  it.each([
    ['is handed in', 'submit', [0, 1]],
    ['is not saved', 'save', [0, 0]],
  ] as const)('as an exam %s if answers from other phones cannot be checked', async (_what, action, sends) => {
    const sheet = await open({ examinationRecordID: '12' });
    sheet.answers[0]!.items[0]!.chosen = [6];
    platform.answers.delete('submitExam/getRecentAnswer');
    void sheet[action]({ isForced: true });
    await pass(60_000);
    expect([count(routes.save), Math.min(1, count(routes.handIn))]).toEqual(sends);
  });

  it.each([true, false])(
    'is not sent if it was handed in elsewhere meanwhile (first check answered: %s)',
    async (isChecked) => {
      listed(false);
      if (!isChecked) platform.answers.delete(routes.stored);
      const { submit, ends } = await open(card);
      platform.answer(routes.stored, { data: { result: 1 } });
      listed(true);
      void submit({ isForced: true });
      await pass(3000);
      await tap('知道了');
      expect(ends.handedIn.mock.calls).toEqual([[{ aeid: 70, isWithheld: undefined }, 'elsewhere']]);
      expect(count(routes.handIn)).toBe(0);
    },
  );

  it.each([
    ['answers from', 'submitExam/getRecentAnswer'],
    ['a hand-in from', 'teachingV3/stuhomework/detail'],
  ])('can be handed in after a confirmation if %s other phones cannot be checked', async (_what, route) => {
    platform.answer('teachingV3/class/getOrCreateAeid', { data: { aeid: route } });
    listed(false);
    platform.answer('submitExam/getRecentAnswer', { data: { exam: { submit: 1, exercises: [] } } });
    const { submit } = await open(card);
    platform.answers.delete(route);
    void submit({ isForced: true });
    await pass(3000);
    await tap('稍后再交');
    await pass(5000);
    expect(count(routes.handIn)).toBe(0);
    void submit({ isForced: true });
    await pass(100);
    await tap('仍要提交');
    await pass(3000);
    expect(count(routes.handIn)).toBe(1);
  });

  it('is not handed in unchecked while the phone is offline, or after a lost reply, even if it is opened again', async () => {
    // Use a separate answer record, because the draft stays.
    platform.answer('teachingV3/class/getOrCreateAeid', { data: { aeid: 75 } });
    listed(false);
    let sheet = await open(card);
    const submitTwice = async () => {
      for (let time = 0; time < 2; time++) {
        void sheet.submit({ isForced: true });
        await pass(3000);
      }
      expect(dialog()).toBeUndefined();
    };
    const offline = vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false);
    platform.answers.delete(routes.stored);
    await submitTwice();
    offline.mockRestore();
    platform.answer(routes.stored, { data: { result: 0 } });
    platform.answer(routes.handIn, () => {
      platform.answers.delete(routes.stored);
      throw new Error('offline');
    });
    sheet.answers[0]!.items[0]!.chosen = [6];
    await submitTwice();
    scope.stop();
    await pass(3000);
    scope = effectScope();
    sheet = await open(card);
    await submitTwice();
    expect(count(routes.handIn)).toBe(1);
  });

  it('uses the answer that the other phone saved later, but ignores an outdated save from this phone', async () => {
    const saved = (submit: number, option: number) =>
      platform.answer('submitExam/getRecentAnswer', {
        data: { exam: { submit, exercises: [{ exerciseID: 2, items: [{ exerciseItemID: 21, option: [option] }] }] } },
      });
    const { answers, save, submit } = await open();
    const choose = async (option: number) => {
      answers[0]!.items[0]!.chosen = [option];
      void save();
      await pass(100);
    };
    await choose(5);
    const first = sent(platform.calls.filter(({ route }) => route === routes.save).at(-1)!).exam.submit;
    await choose(6);
    saved(first, 5);
    await choose(6);
    expect(answers[0]!.items[0]!.chosen).toEqual([6]);
    saved(Date.now() + 1, 5);
    void submit();
    await pass(100);
    expect(
      sent(platform.calls.find(({ route }) => route === routes.handIn)!).exam.exercises[0].items[0].option,
    ).toEqual([5]);
  });
});

it.each<[string, SheetParams, OpenedTest | undefined, Partial<Outcome>, string]>([
  ['opens the result screen', {}, undefined, { isWithheld: false }, 'main.testResults'],
  ['goes back if the teacher withholds the answers', {}, undefined, { isWithheld: true }, '已提交请耐心等待公布答案'],
  ['whose reply was lost goes back to the homework', {}, undefined, {}, '提交成功'],
  [
    'whose reply was lost opens the result if the class test shows its answers',
    { type: 'correct' },
    { examID: 7, openAnswerType: false },
    {},
    'main.testResults',
  ],
  [
    'whose reply was lost goes back if the class test withholds its answers',
    { type: 'correct' },
    { examID: 7, openAnswerType: true },
    {},
    '已提交请耐心等待公布答案',
  ],
])('a hand-in %s', async (_what, params, test, outcome, end) => {
  openedTest.value = test;
  const back = vi.fn();
  const go = fakeNavigation({ back });
  const sheet = (await loadSheet({ examID: '7', ...params }))!;
  let showResult!: ReturnType<typeof useWayToResult>;
  const { close } = openScreen({ setup: () => () => (showResult = useWayToResult(params)) && null });
  await showResult(sheet, outcome, 'here');
  close();
  expect(back.mock.calls.length ? usePrompt().tips.at(-1)!.text : go.mock.calls[0]![0]).toBe(end);
});

describe('an image whose upload stalls', () => {
  const partOf = ({ answers }: Awaited<ReturnType<typeof open>>) => answers[0]!.items[0]!.parts[0]!;
  beforeEach(() => {
    platform.answer('dsapi2/exam/getExam', { data: writtenPaper });
    upload = stalled;
  });

  it('can be left out when the user hands in a homework', async () => {
    const sheet = await open();
    partOf(sheet).push({ type: 'text', text: '见图' }, picture);
    void sheet.submit();
    await pass(61_000);
    expect([count(routes.handIn), dialog()!.body]).toEqual([0, expect.stringContaining('图片')]);
    await tap('直接提交');
    await pass(3000);
    expect(
      sent(platform.calls.find(({ route }) => route === routes.handIn)!).exam.exercises[0].items[0].answers[0].answer,
    ).toBe('见图');
    expect(sheet.ends.handedIn).toHaveBeenCalled();
  });

  it('does not hold up an exam whose time is over', async () => {
    platform.answer('submitExam/getRecentAnswer', { data: { used: 3_600_000 } });
    const sheet = await open({ examinationRecordID: '12' });
    partOf(sheet).push(picture);
    await tap('确定提交');
    await pass(63_000);
    expect([count(routes.handIn), dialog()!.body]).toEqual([1, expect.stringContaining('不在其中')]);
    await tap('知道了');
    expect(sheet.ends.handedIn).toHaveBeenCalled();
  });

  it('stays in the draft when the reply to a save is lost', async () => {
    const first = await open();
    partOf(first).push({ type: 'text', text: '见图' }, picture);
    platform.answer(routes.save, ({ params }: SentCall) => {
      platform.answer('submitExam/getRecentAnswer', { data: params['data[content]'] });
      throw new Error('offline');
    });
    void first.save();
    await pass(100_000);
    expect(partOf(await open())).toMatchObject([{ text: '见图' }, picture]);
  });
});

it('a pending save from an earlier visit does not overwrite the answers of a later visit', async () => {
  platform.answer('dsapi2/exam/getExam', { data: writtenPaper });
  // Use a separate answer record, because a draft left by another test would count as a conflict.
  platform.answer('teachingV3/class/getOrCreateAeid', { data: { aeid: 72 } });
  upload = stalled;
  const write = async (text: string) => {
    const sheet = await open();
    sheet.answers[0]!.items[0]!.parts[0]!.push({ type: 'text', text }, picture);
    await pass(200);
    return sheet;
  };
  await write('first');
  scope.stop();
  await pass(100);
  await written();
  scope = effectScope();
  const { save } = await write('second');
  void save();
  // The save's timers start only after the storage has responded.
  for (let turn = 0; turn < 10; turn++) {
    await written();
    await pass(5000);
  }
  const saves = platform.calls.filter(({ route }) => route === routes.save).map((call) => JSON.stringify(sent(call)));
  expect(saves).toEqual([expect.stringContaining('second')]);
});

it('answers are saved to the platform at once if the storage of the phone is full', async () => {
  const put = vi.spyOn(IDBObjectStore.prototype, 'put').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError');
  });
  const { answers } = await open();
  answers[0]!.items[0]!.chosen = [6];
  await vi.waitFor(async () => {
    await pass(500);
    expect(count(routes.save)).toBe(1);
  });
  put.mockRestore();
});

it('a redone paper does not count as handed in just because the earlier attempt is stored', async () => {
  const { submit, answers } = await open({ aeid: '90' });
  answers[0]!.items[0]!.chosen = [6];
  platform.answer(routes.handIn, () => new Promise(() => {}));
  void submit();
  await pass(1000);
  expect((await loadSheet({ examID: '7', aeid: '90' }))!.isOver).toBeUndefined();
});

it('reads saved answers that come back as a JSON string', async () => {
  platform.answer('submitExam/getRecentAnswer', {
    data: JSON.stringify({ exam: { exercises: [{ exerciseID: 2, items: [{ exerciseItemID: 21, option: [6] }] }] } }),
  });
  expect((await open()).answers[0]!.items[0]!.chosen).toEqual([6]);
});

describe('a school exam', () => {
  const exam = { examinationRecordID: '12' };

  it('saves the time spent even if nothing is answered', async () => {
    await open(exam);
    await pass(900_000);
    expect(count(routes.save)).toBe(1);
  });

  it('counts as handed in if it arrived but the reply was lost', async () => {
    platform.answer(routes.handIn, () => {
      platform.answer(routes.handIn, { status: 72 });
      throw new Error('offline');
    });
    const { submit, ends } = await open(exam);
    void submit({ isForced: true });
    await pass(6000);
    expect(ends.handedIn).toHaveBeenCalled();
  });

  it('demands the hand-in once when the time is up', async () => {
    platform.answer('submitExam/getRecentAnswer', { data: { used: 3_540_000 } });
    const { minutes, ends } = await open(exam);
    expect(minutes.value).toBe(1);
    await pass(65_000);
    expect([minutes.value, dialog()!.title]).toEqual([0, '考试时间已经到了，请抓紧时间交卷。']);
    expect(ends.showOverview).toHaveBeenCalledTimes(1);
    await tap('确定提交');
    await pass(3000);
    expect(sent(platform.calls.find(({ route }) => route === routes.handIn)!)).toMatchObject({
      used: 3_600_000,
      sceneID: 5,
      examinationRecordID: '12',
    });
    expect(ends.handedIn).toHaveBeenCalled();
  });

  it('is closed if it was already handed in', async () => {
    platform.answer(routes.handIn, { status: 72 });
    const { submit, ends } = await open(exam);
    void submit({ isForced: true });
    await pass(2000);
    await tap('关闭');
    expect(ends.closed).toHaveBeenCalled();
  });

  it('ends when the school ends it', async () => {
    platform.answer(routes.hosts, { data: { submitInterval: 60 } });
    platform.answer(routes.status, { data: { submitStatus: 2 } });
    await open(exam);
    await pass(61_000);
    expect(dialog()!.title).toBe('已停止作答，请马上交卷。');
  });
});

it('a preview sends nothing', async () => {
  const { save, submit, answers } = await open({ openTest: '1' });
  answers[0]!.items[0]!.chosen = [6];
  await save();
  await submit();
  scope.stop();
  await pass(1000);
  expect(platform.routes()).toEqual(['dsapi2/exam/getExam']);
  expect(usePrompt().tips.map(({ text }) => text)).toEqual(['作答预览不支持该操作']);
});
