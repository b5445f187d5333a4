import { beforeEach, expect, it, vi } from 'vitest';
import { useUser } from '@/core/session';
import { useSteps } from '@/features/academy/reviewCourse/steps';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { openScreen } from '../../../../tests/openScreen';
import { platform } from '../../../../tests/platform';
import '../features';
import StageScreen from '../achievements/StageScreen.vue';
import TaskTab from '../home/TaskTab.vue';
import AnalysisScreen from '../practice/AnalysisScreen.vue';
import StepReport from './PracticeReportScreen.vue';
import ReportScreen from './ReportScreen.vue';

const member = { uid: 1, schoolTypeID: 2, vip: { status: 1 } };
let go: ReturnType<typeof fakeNavigation>;
beforeEach(() => {
  useUser().loginEnd({ ssk: 'pupil', data: member });
  go = fakeNavigation();
});

async function shown(screen: object, params: Record<string, string>, text: string) {
  const { root, comeBack } = openScreen(screen, params);
  await vi.waitFor(() => expect(root.textContent).toContain(text));
  const tap = (name: string) =>
    [...root.querySelectorAll('button')].find((button) => button.textContent!.includes(name))!.click();
  return { root, text: root.textContent!, tap, comeBack };
}

it('an assessment report links to the answers and the final test, and labels sections by score rate', async () => {
  const weak = [
    { tagID: 1, title: '三角形', scoreRate: 92 },
    { tagID: 2, title: '多边形', scoreRate: 79 },
    { tagID: 3, title: '圆' },
  ];
  platform.answer('selvo/task/profileReport', { data: { aeid: 7, scoreRate: 50, weak } });
  platform.answer('selvo/task/page', { data: { task: { situation: [{ type: 5 }] } } });
  platform.answer('selvo/task/study', { data: { content: { aeid: 9, situation: [{ eid: 1 }] } } });
  const { text, tap } = await shown(ReportScreen, { scheduleID: '5', aeid: '7', type: '1' }, '三角形');
  expect(text).toMatch(/1\/3.*三角形 ?已掌握.*多边形 ?未掌握.*圆(?!.*掌握)/);
  expect(text).not.toMatch(/0道|0%用户|击败/);
  tap('查看解析');
  expect(go).toHaveBeenCalledWith('main.reviewDetail', { tagID: 7, module: 100, type: 1 });
  tap('综合测试');
  await vi.waitFor(() =>
    expect(go).toHaveBeenLastCalledWith('main.exercises', expect.objectContaining({ module: 103 }), { replace: true }),
  );
});

it.each([
  ['a step', StepReport, { tagID: '1', type: '4', module: '105' }, 'rvsapi/totalReview/prase'],
  ['a practice', AnalysisScreen, { tagID: '7', module: '101' }, 'selvo/passer/prase'],
])('shows the answers of %s as neither right nor wrong if the reply has no marks', async (_, screen, params, route) => {
  platform.answer(route, {
    data: {
      situation: [
        { eid: 1, aqid: 2 },
        { eid: 2, aqid: 3 },
      ],
      nextType: { type: 9, title: '微课学习' },
    },
  });
  const { text } = await shown(screen, params, '2');
  expect(text).not.toMatch(/道|%|分钟|0分/);
});

it.each([
  ['a test that has not been started', { type: 5, typeStatus: 0 }, 'main.exercises'],
  ['a test in progress', { type: 5, typeStatus: 0, aeid: 9 }, 'main.exercises'],
  ['a finished test', { type: 5, typeStatus: 1, aeid: 9 }, 'main.sectionReport'],
])('opens the final test once the chapter is assessed: %s', async (_, lastTest, place) => {
  platform.answer('selvo/task/page', {
    data: { task: { scheduleID: 5, title: '第一章', situation: [{ type: 1, typeStatus: 1 }, lastTest] } },
  });
  platform.answer('selvo/task/study', { data: { content: { situation: [{ eid: 1 }] } } });
  const { tap } = await shown(TaskTab, {}, '第一章');
  tap('综合测试');
  await vi.waitFor(() => expect(go.mock.lastCall?.[0]).toBe(place));
});

it("opens the final test's report if the pupil has just finished the test, even before the screen has reloaded", async () => {
  let typeStatus = 0;
  platform.answer('selvo/achievement/enhance');
  platform.answer('selvo/task/page', () => ({ data: { task: { situation: [{ type: 5, typeStatus, aeid: 9 }] } } }));
  const { tap, comeBack } = await shown(StageScreen, { id: '5' }, '综合测试');
  typeStatus = 1;
  await comeBack();
  tap('综合测试');
  await vi.waitFor(() =>
    expect(go).toHaveBeenCalledExactlyOnceWith('main.studyTotalReport', { id: '5', type: 1, aeid: 9 }),
  );
  platform.answer('selvo/task/page', () => new Promise<object>(() => {}));
  await comeBack();
  tap('综合测试报告');
  await vi.waitFor(() => expect(go).toHaveBeenCalledTimes(2));
});

it("a strengthened section's report no longer offers the final test once it is finished", async () => {
  let typeStatus = 0;
  platform.answer('selvo/task/enhanceReport', { data: { aeid: 7, scoreRate: 90 } });
  platform.answer('selvo/task/page', () => ({ data: { task: { situation: [{ type: 5, typeStatus, aeid: 9 }] } } }));
  const { root, tap, comeBack } = await shown(ReportScreen, { scheduleID: '5', aeid: '7', type: '3' }, '综合测试');
  typeStatus = 1;
  await comeBack();
  tap('综合测试');
  await vi.waitFor(() => expect(go.mock.lastCall?.[0]).toBe('main.sectionReport'));
  expect(root.textContent).toContain('综合测试报告');
});

it('an example that was studied elsewhere opens with its answers', async () => {
  platform.answer('rvsapi/totalReview/study', { data: { type: 8, tagID: 3, content: { type: 3 } } });
  let steps!: ReturnType<typeof useSteps>;
  openScreen({
    setup: () => {
      steps = useSteps();
      return () => '';
    },
  });
  await steps.getStudy({ tagID: 3, type: 8, scheduleType: 1 });
  expect(go).toHaveBeenCalledWith(
    'main.reviewDetail',
    expect.objectContaining({ tagID: 3, type: 8, module: 105 }),
    undefined,
  );
});
