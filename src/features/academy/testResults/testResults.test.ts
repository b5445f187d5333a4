import { beforeEach, describe, expect, it, vi } from 'vitest';
import { link } from '@/core/navigation';
import { useUser } from '@/core/session';
import { readQuestion } from '@/kits/questions/question/readQuestion';
import * as lectures from '@/kits/reports/lectures';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { openScreen } from '../../../../tests/openScreen';
import { platform } from '../../../../tests/platform';
import { answerLook, answerSections } from './answerCard';
import { testAnswers, testPoints } from './api';
import { changeText } from './changeText';
import { levelOf, remarkOn } from './levels';
import { openAnswers } from './openAnswers';
import { testReportsOptions } from './options';
import PointsScreen from './PointsScreen.vue';
import { scoreOf } from './scoreOf';
import TestReportScreen from './TestReportScreen.vue';
import { useLectures } from './useLectures';
import WeakPointList from './WeakPointList.vue';

const onlyRead = { showPlan: vi.fn(), leaveNewReport: vi.fn() };

beforeEach(() => {
  useUser().loginEnd({ ssk: 'parent', data: { uid: 1, children: [{ uid: 2, ssk: 'child' }] } });
  testReportsOptions.choose(onlyRead);
});

it('finds the level of a score rate', () => {
  expect([undefined, -1, 0, 19.9, 20, 79.9, 80, 100].map(levelOf)).toEqual([0, 0, 1, 1, 2, 4, 5, 5]);
  expect(remarkOn(levelOf(-1))).toBe('');
});

it('describes the change from the previous practice, if there was one', () => {
  expect(changeText({ studyStatus: 1, proportion: 12.55 })).toMatch(/^比上一次练习提升了12.[56]%，继续保持!$/);
  expect(changeText({ studyStatus: 0, proportion: 5 })).toBe('比上一次练习下降了5.0%，继续加油!');
  expect([changeText({ proportion: 12 }), changeText({ studyStatus: 1, proportion: 0 })]).toEqual(['', '']);
});

it.each([
  [{ type: 3, answerExerciseID: 1, tscore: 0, self: 4 }, 4],
  [{ type: 3, answerExerciseID: 1, tscore: 0 }, 0],
  [{ type: 3, answerExerciseID: 1 }, undefined],
  [{ type: 3, self: 4 }, 0],
  [{ type: 1, answerExerciseID: 1, myscore: 3 }, 3],
])('gives the item %o the score %s', (item, score) => {
  expect(scoreOf(readQuestion({ item: [item] }).items[0]!)).toBe(score);
});

it('numbers the questions of the answer card continuously across sections', () => {
  const { exercises } = testAnswers({
    exercises: [
      { name: '选择题', examItemMap: [{ right: 1 }, { right: 0 }] },
      { exerNo: '乙、', name: '解答题', examItemMap: [{ right: 3 }, { exerNo: '5' }] },
    ],
  })!;
  const sections = answerSections(exercises);
  expect(sections.map(({ heading }) => heading)).toEqual(['一、选择题', '乙、解答题']);
  expect(sections.flatMap(({ entries }) => entries).map((entry) => [entry.number, answerLook(entry)])).toEqual([
    ['1', 'right'],
    ['2', 'wrong'],
    ['3', 'wrong'],
    ['5', undefined],
  ]);
});

it('opens the answer to the chosen question although an earlier one was not answered', async () => {
  const go = fakeNavigation();
  await openAnswers([{ exerciseID: 1, answerQuestionID: 4 }, {}, { exerciseID: 3, answerQuestionID: 6 }], 2, {});
  const opened = { index: 2, exerciseIds: '1,,3', aqids: '4,,6' };
  expect(go).toHaveBeenCalledWith('main.stuTestDetail', expect.objectContaining(opened));
});

describe('the report of a test', () => {
  const routes = ['getScoreDetail', 'getExerciseItemDetail', 'getSortTagsAndAlias', 'getTagWeikes'].map(
    (name) => `selvo/evaluation/${name}`,
  );

  function open(params = {}) {
    const go = fakeNavigation();
    const { root } = openScreen(TestReportScreen, { answerExamID: '7', ...params });
    return { go, root, reads: (text: string) => vi.waitFor(() => expect(root.textContent).toContain(text)) };
  }

  it('shows a single empty state if no report section has data', async () => {
    routes.forEach((route) => platform.answer(route, { data: null } as never));
    const { root, reads } = open();
    await reads('暂无数据');
    expect(root.textContent).not.toContain('题型');
  });

  it('shows the loaded report sections beside a failed one, and reloads the failed section on retry', async () => {
    routes.forEach((route) => platform.answer(route));
    platform.answer(routes[0]!, { data: { title: '单元测试', score: 86, scoreRate: 86, records: [] } });
    platform.answer(routes[2]!, { status: 1, msg: '服务繁忙' });
    const { root, reads } = open();
    await reads('单元测试');
    await reads('服务繁忙');
    platform.answer(routes[2]!, {
      data: {
        tags: [
          { tagID: 1, name: '勾股定理', rate: 59.9, graspStatus: 1 },
          { tagID: 2, name: '实数', rate: 60 },
        ],
      },
    });
    [...root.querySelectorAll('button')].find(({ textContent }) => textContent?.includes('重新加载'))!.click();
    await reads('勾股定理');
    expect([...root.querySelectorAll('.list-row')].map(({ textContent }) => textContent)).toEqual(['勾股定理未掌握']);
  });

  it('opens the practice report only for a weak point that has been mastered', async () => {
    routes.forEach((route) => platform.answer(route));
    platform.answer(routes[2]!, {
      data: {
        tags: [
          { tagID: 1, name: '一', rate: 10, graspStatus: 1 },
          { tagID: 2, name: '二', rate: 10, graspStatus: 2 },
        ],
      },
    });
    const { go, root, reads } = open();
    await reads('薄弱考点提升练习');
    root.querySelectorAll<HTMLElement>('.list-row').forEach((row) => row.click());
    expect(go).toHaveBeenCalledExactlyOnceWith('main.tagReport', { answerExamID: '7', tagID: 2 });
  });
});

it.each([
  [
    'a new paper if the point has not been practised',
    {},
    { status: 23, msg: '未做', tagExamData: { pAeid: 7, tagID: 1 } },
    ['sheet', { pAeid: '7', tagID: '1' }],
  ],
  [
    'self-scoring if scores are missing',
    { needToSelf: 1 },
    { data: { answerExamID: 9 }, tagExamData: { pAeid: 7 } },
    ['scoring', { aeid: '9', type: 'tag', tagID: '1', pAeid: '7' }],
  ],
  ['the report', {}, { data: { answerExamID: 9 } }, ['main.tagReport', { answerExamID: '7', tagID: 1 }]],
])('a pupil goes from a weak point to %s', async (_, state, reply, next) => {
  const to = (state: string) => (params: object) => ({ state, params: params as Record<string, unknown> });
  testReportsOptions.choose({ ...onlyRead, practice: { sheet: to('sheet'), scoring: to('scoring') } });
  platform.answer('selvo/evaluation/getTagExamDetail', reply);
  const point = { tagID: 1, name: '勾股定理', rate: 10 };
  // The point may have been practised since the list was loaded.
  platform.answer('selvo/evaluation/getSortTagsAndAlias', { data: { tags: [{ ...point, ...state }] } });
  const go = fakeNavigation();
  const { tags } = testPoints({ tags: [point] });
  const { root } = openScreen(WeakPointList, {}, { points: tags, answerExamID: '7' });
  root.querySelector<HTMLElement>('.list-row')!.click();
  await vi.waitFor(() => expect(go).toHaveBeenCalledExactlyOnceWith(...next));
});

it('the list of all points shows that a practice was handed in since, and keeps its videos if they fail to reload', async () => {
  const to = (state: string) => () => ({ state, params: {} });
  testReportsOptions.choose({
    ...onlyRead,
    practice: { sheet: to('sheet'), scoring: to('scoring'), fromAllPoints: true },
  });
  let needToSelf = 0;
  const points = 'selvo/evaluation/getSortTagsAndAlias';
  platform.answer(points, () => ({ data: { tags: [{ tagID: 1, name: '勾股定理', rate: 10, needToSelf }] } }));
  platform.answer('selvo/evaluation/getTagWeikes', { data: { list: [{ id: 3, name: '数列' }] } });
  platform.answer('selvo/evaluation/getTagExamDetail', { data: { answerExamID: 9 } });
  const go = fakeNavigation();
  const { root, comeBack } = openScreen(PointsScreen, { answerExamID: '7' });
  await vi.waitFor(() => expect(root.textContent).toContain('数列'));
  needToSelf = 1;
  platform.answer('selvo/evaluation/getTagWeikes', { status: 1, msg: '服务繁忙' });
  await comeBack();
  await vi.waitFor(() => expect(platform.routes().filter((route) => route === points)).toHaveLength(2));
  await vi.waitFor(() => {
    [...root.querySelectorAll('button')].find(({ textContent }) => textContent.includes('勾股定理'))!.click();
    expect(go.mock.lastCall?.[0]).toBe('scoring');
  });
  expect(root.textContent).toContain('数列');
});

it.each([
  [9.4, 0],
  [9.5, 1],
])('a 10-second video closed at %s s is reported as watched %s times', async (position, times) => {
  testReportsOptions.choose({
    ...onlyRead,
    practice: { sheet: () => link('main.home'), scoring: () => link('main.home') },
  });
  vi.spyOn(lectures, 'playLecture').mockResolvedValue({ elapsed: 60_000, position, length: 10 });
  platform.answer('selvo/evaluation/finishTagWeike', { data: { status: 1 } });
  const reload = vi.fn();
  await useLectures({ reload }, '7')({ id: 3, name: '数列', url: '/a.mp4', duration: 10 });
  expect(reload).toHaveBeenCalledTimes(times);
  expect(platform.calls.map(({ params }) => params.playTime)).toEqual(times ? ['9500'] : []);
});
