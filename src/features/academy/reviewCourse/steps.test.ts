import { beforeEach, expect, it, vi } from 'vitest';
import { nextTick } from 'vue';
import { pressBack } from '@/core/navigation';
import { useAppProfile } from '@/core/profile';
import { usePrompt } from '@/core/prompt';
import { serviceManager } from '@/core/storage';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { openScreen } from '../../../../tests/openScreen';
import { platform } from '../../../../tests/platform';
import { reviewCourseOptions } from './options';
import PracticeReportScreen from './PracticeReportScreen.vue';
import SectionReportScreen from './SectionReportScreen.vue';
import SectionScreen from './SectionScreen.vue';
import { useSteps } from './steps';
import { refreshUnit, tabsCache } from './tabsCache';
import UnitScreen from './UnitScreen.vue';

const study = 'rvsapi/totalReview/study';
const section = 'rvsapi/totalReview/situation';
const practice = 'rvsapi/totalReview/prase';
let pupil = 1;

beforeEach(() => {
  serviceManager.clearCache();
  pupil = 1;
  useAppProfile().pupil.current = () => ({ uid: pupil, isBuyCourse: 1 });
  reviewCourseOptions.choose({ comparedBy: 'beatUserRate' });
});

function steps() {
  let found!: ReturnType<typeof useSteps>;
  openScreen({
    setup: () => {
      found = useSteps();
      return () => null;
    },
  });
  return found;
}

const weike = { title: '原名', url: '/a.mp4', duration: 65 };

it.each([
  ['1', '考情概述'],
  [9, '微课学习'],
  [12, '解题微课'],
  [2, undefined],
  [4, undefined],
])('a step of type %s shows its videos, if it has any', async (type, title) => {
  const go = fakeNavigation();
  platform.answer(study, {
    data: {
      type,
      tagID: 5,
      currentType: { title: '学习' },
      nextType: [],
      content: { weike, relateWeike: null, type: 2 },
    },
  });
  await steps().getStudy({ tagID: 5, type: 0 });
  expect(platform.calls[0]!.params).toMatchObject({ type: '2', test: '1' });
  expect(platform.calls[0]!.params).not.toHaveProperty('isCourseSprint');
  expect(usePrompt().loadingText).toBe('');
  if (!title) return expect(go).not.toHaveBeenCalled();
  const data = JSON.parse(go.mock.calls[0]![1].data);
  expect(data).toMatchObject({ title: '学习', btnName: '', videoList: [{ ...weike, title }] });
  expect(data).not.toHaveProperty('nextType');
});

it('offers to buy the course if a step is rejected as not bought', async () => {
  const go = fakeNavigation();
  platform.answer(study, { status: 66, msg: '未购买' });
  const asking = steps().getStudy({ tagID: 5 });
  await vi.waitFor(() => expect(usePrompt().dialogs).toHaveLength(1));
  const [dialog] = usePrompt().dialogs;
  dialog!.tap(dialog!.buttons.find(({ text }) => text === '购买课程')!);
  await asking;
  expect(go).toHaveBeenCalledWith('main.buyIntroduce', { type: 0 });
  expect(usePrompt().tips).toEqual([]);
});

it('asks the platform before it begins a practice, because it may have been finished since the list was loaded', async () => {
  const go = fakeNavigation();
  const menu = (status: number) => ({ data: { menu: [{ type: 4, title: '诊断练习', status }] } });
  platform.answer(section, menu(0));
  const { root, comeBack } = openScreen(SectionScreen, { tagID: '5' });
  await vi.waitFor(() => expect(root.textContent).toContain('诊断练习'));
  const tap = () => [...root.querySelectorAll('button')].find((one) => one.textContent.includes('诊断练习'))!.click();
  platform.answer(section, { status: 1, msg: '系统繁忙' });
  tap();
  await vi.waitFor(() => expect(usePrompt().tips).toMatchObject([{ text: '系统繁忙' }]));
  let reply!: (menu: object) => void;
  const late = new Promise<object>((resolve) => {
    reply = resolve;
  });
  platform.answer(section, () => late);
  tap();
  await vi.waitFor(() => expect(usePrompt().loadingText).not.toBe(''));
  pressBack();
  reply(menu(0));
  await vi.waitFor(() => expect(usePrompt().loadingText).toBe(''));
  await nextTick();
  expect(go).not.toHaveBeenCalled();

  platform.answer(section, menu(1));
  tap();
  await vi.waitFor(() => expect(go.mock.lastCall?.[0]).toBe('main.reviewDetail'));
  expect(platform.routes()).not.toContain(study);

  await comeBack();
  await vi.waitFor(() => expect(root.querySelector('[aria-label=已完成]')).not.toBeNull());
  platform.answer(section, () => new Promise<object>(() => {}));
  tap();
  await vi.waitFor(() => expect(go).toHaveBeenCalledTimes(2));
});

it('caches units per pupil until sign-out', async () => {
  fakeNavigation();
  const unitOf = (status: number) => ({
    data: {
      task: { situation: [{ type: 2, typeStatus: 0, list: [{ tagID: 1, title: '数列求和', status }] }, { type: 5 }] },
    },
  });
  platform.answer('selvo/task/page', unitOf(1));
  await refreshUnit(7);
  const own = openScreen(UnitScreen, { scheduleID: '7' });
  await vi.waitFor(() => expect(own.root.textContent).toContain('已掌握'));

  pupil = 2;
  expect(tabsCache().thematicList).toBeNull();
  platform.answer('selvo/task/page', unitOf(0));
  const { root } = openScreen(UnitScreen, { scheduleID: '7' });
  await vi.waitFor(() => expect(root.textContent).toContain('未掌握'));

  serviceManager.clearCache();
  expect(tabsCache().thematicList).toBeNull();
});

it("opens the section's report after the practice that completes the section, and skips the steps when going back", async () => {
  const back = vi.fn();
  const go = fakeNavigation({ back, previous: { name: 'main.reviewDetail', url: '' }, clearBack: vi.fn() });
  platform.answer(practice, ({ params }) => ({
    data: {
      type: params.type,
      tagID: 5,
      scoreRate: 60,
      duration: 3725,
      situation: [1, 3, 4, 0].map((right) => ({ right })),
    },
  }));
  platform.answer(section, { data: { title: '数列求和', header: { scoreRate: 85 } } });

  async function readAndLeave(type: string) {
    const { root, close } = openScreen(PracticeReportScreen, { tagID: '5', type, module: '129' });
    await vi.waitFor(() => expect(root.textContent).toContain('1道正确2道半对1道错误'));
    expect(root.textContent).toContain('1小时2分钟');
    root.querySelector<HTMLElement>('[aria-label=返回]')!.click();
    close();
  }
  await readAndLeave('4');
  expect(back).toHaveBeenCalledTimes(1);
  await readAndLeave('8');
  expect(go).toHaveBeenCalledWith('main.sectionReport', expect.objectContaining({ tagID: '5' }));

  const report = openScreen(SectionReportScreen, { tagID: '5' });
  await vi.waitFor(() => expect(report.root.textContent).toContain('本小节通关成功'));
  report.root.querySelector<HTMLElement>('[aria-label=返回]')!.click();
  expect(back).toHaveBeenLastCalledWith(3);
  expect(platform.routes()).not.toContain('selvo/task/page');
  report.show(false);
  await vi.waitFor(() => expect(tabsCache().DK_list).toEqual({}));
});

it.each([
  [9, '微课学习'],
  [12, '解题微课'],
])('opens the next step, of type %i, in the unit named in the URL, even after a page reload', async (type, title) => {
  fakeNavigation();
  reviewCourseOptions.choose({ comparedBy: 'beatUserRate', sectionSchedule: 1 });
  platform.answer(practice, { data: { type: 4, tagID: 5, situation: [{ right: 1 }], nextType: { type, title } } });
  platform.answer(study, { data: { type } });
  const unit = { scheduleType: '1', scheduleID: '7' };
  const { root } = openScreen(PracticeReportScreen, { tagID: '5', type: '4', module: '129', ...unit });
  await vi.waitFor(() =>
    [...root.querySelectorAll('button')].find(({ textContent }) => textContent!.includes(title))!.click(),
  );
  await vi.waitFor(() =>
    expect(platform.calls.at(-1)).toMatchObject({ route: study, params: { scheduleType: '1', taskScheduleID: '7' } }),
  );
});

it.each([
  [
    'weak points of which one was never practised',
    [
      { title: 'a', scoreRate: 80 },
      { title: 'b', scoreRate: '' },
    ],
    90,
    '未通过，为你推荐了2个薄弱考点',
  ],
  [
    'weak points that are all mastered, including one without a score rate',
    [{ title: 'a', scoreRate: 80 }, { title: 'b' }],
    60,
    '您已成功突破薄弱考点',
  ],
  ['a low score rate and no weak points', [], 60, '未通过，为你推荐了0个薄弱考点'],
])('a section report shows the verdict for %s', async (_, weakPoint, scoreRate, text) => {
  fakeNavigation();
  platform.answer(section, { data: { title: '数列', header: { scoreRate }, weakPoint } });
  platform.answer('selvo/task/page', { status: 1, msg: '加载失败' });
  const { root } = openScreen(SectionReportScreen, { tagID: '5', scheduleID: '7' });
  await vi.waitFor(() => expect(root.textContent).toContain(text));
  await vi.waitFor(() => expect(usePrompt().tips).toHaveLength(1));
  expect(root.textContent).toContain(text);
});
