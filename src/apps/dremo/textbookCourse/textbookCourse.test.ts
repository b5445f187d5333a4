import { expect, it, vi } from 'vitest';
import { usePrompt } from '@/core/prompt';
import { useUser } from '@/core/session';
import * as purchase from '@/features/money/purchaseRequest/offerPurchase';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { openScreen } from '../../../../tests/openScreen';
import { platform } from '../../../../tests/platform';
import { chapterSchedule, passTip } from './api';
import { passFollowing, passSetOf, unitStars } from './passes';
import { passRun } from './passRun';
import { readProgress } from './progress';
import ShopScreen from './ShopScreen.vue';
import UnlockScreen from './UnlockScreen.vue';

it.each([
  [100, 5],
  [95, 5],
  [85, 4],
  [75, 3],
  [65, 2],
  [60, 1],
  [59.9, 0],
])('a unit challenge of %d%% is worth %i stars', (rate, stars) => expect(unitStars(rate)).toBe(stars));

it.each([
  ['a lost pass is played again', { isPass: 0, nextDifficulty: 2 }, { difficulty: 1, pointID: 7, tagID: 8, type: 1 }],
  [
    'a won pass is followed by the next pass',
    { isPass: 1, nextDifficulty: 2, nextPointID: 9, nextTagID: 8, nextType: 1 },
    { difficulty: 2, pointID: 9, tagID: 8, type: 1 },
  ],
  [
    "a chapter's last pass is followed by the unit challenge",
    { isPass: 1, nextDifficulty: 0, nextTagID: 5 },
    { difficulty: 0, pointID: 0, tagID: 5, type: 3 },
  ],
])('%s', (_what, tip, request) =>
  expect(passFollowing(passTip(tip), { difficulty: 1, pointID: 7, tagID: 8, type: 1 })).toEqual(request),
);

it('going back from a finished pass asks to show its result, and leaves once that was tried', async () => {
  const back = vi.fn();
  fakeNavigation({ back });
  const { leave, answered } = passRun(passSetOf({}), { difficulty: 1, pointID: 7, tagID: 8, type: 1 });
  const finish = vi.fn(() => new Promise(() => {}));
  for (const answer of ['取消', '确定']) {
    void leave!({ finish });
    const [dialog] = usePrompt().dialogs;
    dialog!.tap(dialog!.buttons.find(({ text }) => text === answer)!);
  }
  await vi.waitFor(() => expect(finish).toHaveBeenCalledOnce());
  expect(back).not.toHaveBeenCalled();
  void leave!({ finish });
  expect(back).toHaveBeenCalledOnce();
  // The platform has refused an answer, and the pupil has answered again.
  answered!({} as never);
  void leave!({ finish });
  expect([back.mock.calls.length, usePrompt().dialogs.length]).toEqual([1, 1]);
});

const point = (star: number, current = 0) => ({ id: 1, star, coin: 5, exercises: 5, current });

it("adds up a chapter's progress, and finds the section to continue with", () => {
  const chapter = {
    finishPoint: 1,
    star: 2,
    coin: 10,
    child: [
      { star: 3, child: [point(3)] },
      { star: 5, child: [point(3), point(2, 1)] },
    ],
  };
  const read = (change = {}) => readProgress(chapterSchedule({ ...chapter, ...change })!);
  expect(read()).toMatchObject({ next: 1, isUnitOpen: false, stars: 10, coins: 25, exercises: 15, finished: 1 });
  expect(read().sections.map(({ isFinished, points }) => [isFinished, points.map(({ number }) => number)])).toEqual([
    [true, [1]],
    [false, [2, 3]],
  ]);
  expect(read({ finishPoint: 3, current: 1 })).toMatchObject({ next: 2, isUnitOpen: true });
  expect(read({ child: null, finishPoint: 0 })).toMatchObject({ next: undefined, isUnitOpen: true, sections: [] });
});

it.each([
  ['closes a form opened meanwhile for the same textbook', '英语', 1],
  ['leaves a form for another textbook open', '数学', 0],
])('a purchase that succeeds after the pupil has left it %s', async (_what, title, closed) => {
  const back = vi.fn();
  fakeNavigation({ back, current: { id: 1 } } as object);
  platform.answer('teachCourse/payCard/getMyPayCardList', {
    data: { list: [{ cardID: 'NK1', cardTypeID: 0, active: '', validity: 365 }] },
  });
  const activation = 'teachCourse/default/activationTeachCourse';
  let succeed = () => {};
  platform.answer(activation, () => new Promise((resolve) => (succeed = () => resolve({}))));

  const left = openScreen(UnlockScreen, { teaId: '5', title: '英语' });
  await vi.waitFor(() => left.root.querySelector<HTMLElement>('[type=radio]')!.click());
  [...left.root.querySelectorAll('button')].at(-1)!.click();
  await vi.waitFor(() => expect(usePrompt().dialogs).toHaveLength(1));
  const [dialog] = usePrompt().dialogs;
  dialog!.tap(dialog!.buttons.at(-1)!);
  await vi.waitFor(() => expect(platform.routes()).toContain(activation));
  left.show(false);
  openScreen(UnlockScreen, { textId: '7', title });
  succeed();
  await vi.waitFor(() => expect(usePrompt().tips).toHaveLength(1));
  await new Promise((resolve) => setTimeout(resolve));
  expect(back).toHaveBeenCalledTimes(closed);
});

it('adds a textbook as a course only once, even if the first payment fails', async () => {
  fakeNavigation();
  const [add, order] = ['teachCourse/default/addTeachCourse', 'selvo/order/addOrder'];
  const sent = (wanted: string) => platform.routes().filter((route) => route === wanted);
  platform.answer('teachCourse/payCard/getMyPayCardList', { data: { list: [] } });
  platform.answer('selvo/order/getCourseProducts', { data: { list: [{}] } });
  platform.answer(add);
  const { root, submit } = openScreen(UnlockScreen, { textId: '7' });
  await vi.waitFor(() => expect(root.querySelectorAll('input')).toHaveLength(2));
  for (const field of root.querySelectorAll('input')) {
    field.value = 'NK1';
    field.dispatchEvent(new Event('input'));
  }
  await vi.waitFor(() => {
    submit();
    expect(sent(order)).toHaveLength(2);
  });
  expect(sent(add)).toHaveLength(1);
});

it('adds the textbook that a parent chooses as a course, and opens the checkout for it', async () => {
  const go = fakeNavigation();
  vi.spyOn(purchase, 'isOpenedByParent').mockReturnValue(true);
  useUser().loginEnd({ ssk: 'pupil', data: { uid: 1, schoolTypeID: 2 } });
  const courses = [{ id: 7, textBookID: 6 }];
  platform.answer('teachCourse/default/textBooks', {
    data: { list: [{ id: 7, name: '八年级上册', schoolTypeName: '初中' }] },
  });
  platform.answer('teachCourse/default/getTeachCourse', () => ({ data: { list: courses } }));
  platform.answer('teachCourse/default/addTeachCourse', ({ params }) => {
    courses.push({ id: 8, textBookID: Number(params.textBookID) });
    return { status: 0, teachCourseID: 8 };
  });
  const { root } = openScreen(ShopScreen);
  await vi.waitFor(() => root.querySelector<HTMLElement>('.list-card button')!.click());
  await vi.waitFor(() => expect(go).toHaveBeenCalledOnce());
  expect(go.mock.calls[0]![0]).toBe('main.parentBuyAdd');
  expect(JSON.parse(go.mock.calls[0]![1].items).purchaseData).toMatchObject({ teachCourseID: 8, textBookID: 7 });
});
