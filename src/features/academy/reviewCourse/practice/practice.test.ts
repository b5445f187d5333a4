import { beforeEach, describe, expect, it, vi } from 'vitest';
import { link } from '@/core/navigation';
import { useAppProfile } from '@/core/profile';
import { usePrompt } from '@/core/prompt';
import { useUser } from '@/core/session';
import { serviceManager } from '@/core/storage';
import { fakeNavigation } from '../../../../../tests/fakeNavigation';
import { openScreen } from '../../../../../tests/openScreen';
import { platform } from '../../../../../tests/platform';
import { latestPractice } from '../api';
import { reviewCourseOptions } from '../options';
import { isPlanDone, shareOf } from '../plan';
import { useSteps } from '../steps';
import { useLatestPractice } from '../useLatestPractice';
import PointReportScreen from './PointReportScreen.vue';
import { useCoursePractice } from './useCoursePractice';
import { keepPoint, PointKind } from './weakPoints';

const home = () => link('main.home');

beforeEach(() => {
  serviceManager.clearCache();
  useAppProfile().pupil.current = () => ({ uid: 1, isBuyCourse: 1 });
  reviewCourseOptions.choose({
    comparedBy: 'siteRank',
    practice: { use: useCoursePractice, ways: { diagnosis: home, scoring: home, plan: home, wrongQuestions: home } },
  });
});

/** Calls a composable during a screen's setup and returns its result. */
function inScreen<T>(use: () => T) {
  let found!: T;
  openScreen({
    setup: () => {
      found = use();
      return () => null;
    },
  });
  return found;
}

const exercise = { examID: 8, aeid: 9, situation: [{ eid: 1, aqid: 5 }, { eid: 2 }] };

it.each([
  [8, { type: 1, exercise }, 'main.exercises'],
  [8, { type: 3, exercise }, 'main.reviewExer'],
  [8, { type: 2 }, undefined],
  ['4', { type: 1, exercise }, 'main.exercises'],
  [10, { type: 2 }, 'main.reviewDetail'],
  [6, { type: 5 }, 'main.reviewDetail'],
  [7, { review: [{ text: '定义' }] }, 'main.knowledgeReview'],
  [5, { type: 1, exercise }, undefined],
])('a step of type %s with %o opens %s', async (type, content, state) => {
  const go = fakeNavigation();
  platform.answer('rvsapi/totalReview/study', { data: { type, tagID: 5, content } });
  await inScreen(useSteps).getStudy({ tagID: 5, type });
  expect(go.mock.calls.map(([name]) => name)).toEqual(state ? [state] : []);
  if (state === 'main.exercises') expect(go.mock.calls[0]![1]).toMatchObject({ module: 129, index: 1 });
  expect(usePrompt().loadingText).toBe('');
});

describe('resuming the latest practice', () => {
  const unit = { scheduleID: 7, scheduleName: '数列', tagID: 3 };

  it.each([
    ['continues an unfinished assessment', { currentType: 1, status: 0 }, 'main.exercises', { module: 131 }],
    ['continues an unfinished last test', { currentType: 9, status: 0 }, 'main.exercises', { module: 132 }],
    [
      'opens the report of a test that was finished since',
      { currentType: 5, status: 0 },
      'main.synthesisReport',
      { scheduleID: 7, aeid: 9 },
    ],
    [
      'opens the unit if the test is finished',
      { currentType: 5, status: 1 },
      'main.thematicDetails',
      { scheduleID: 7 },
    ],
    [
      'opens the steps of an unfinished section',
      { currentType: 2, status: 0, curMod: 0 },
      'main.consolidationExercise',
      { tagID: 3, scheduleID: 7 },
    ],
    [
      'opens the unit if the section has a report',
      { currentType: 7, status: 0, curMod: 1 },
      'main.thematicDetails',
      { title: '数列' },
    ],
    [
      'opens the report of a finished step',
      { currentType: 4, status: 1 },
      'main.reviewDetail',
      { tagID: 3, type: 4, module: 129, scheduleID: 7 },
    ],
    [
      'opens the report of a step that was finished since',
      { currentType: 10, status: 0 },
      'main.reviewDetail',
      { tagID: 3, type: 10 },
    ],
  ])('%s', async (_, practice, state, params) => {
    const go = fakeNavigation();
    const situation = [
      { type: 1, typeStatus: 2 },
      { type: 5, typeStatus: 1, aeid: 9 },
    ];
    platform.answer('selvo/task/page', { data: { task: { situation } } });
    platform.answer('rvsapi/totalReview/situation', { data: { menu: [{ type: 10, status: 1 }] } });
    platform.answer('selvo/task/study', { data: { content: exercise } });
    inScreen(useLatestPractice)(latestPractice({ ...unit, ...practice })!)!();
    await vi.waitFor(() => expect(go).toHaveBeenCalled());
    expect(go.mock.calls[0]!.slice(0, 2)).toEqual([state, expect.objectContaining(params)]);
  });

  it('is not offered once the last test is finished', () => {
    expect(inScreen(useLatestPractice)(latestPractice({ ...unit, currentType: 9, status: 1 })!)).toBeUndefined();
  });
});

it("repeats a weak point's practice with the id it was started with", async () => {
  const go = fakeNavigation();
  useUser().loginEnd({ ssk: 'pupil', data: { uid: 1 } });
  keepPoint(PointKind.section, 44);
  platform.answer('selvo/task/getPointReport', {
    data: { title: '等差数列', scoreRate: 72.5, situation: [{ right: 1 }], preRecord: { scoreRate: 80 } },
  });
  platform.answer('selvo/passer/study', { data: exercise });
  const { root } = openScreen(PointReportScreen, { aeid: '9', module: '130' });
  await vi.waitFor(() => expect(root.textContent).toContain('考点未掌握，比上一次练习降低了7.5%，继续加油！'));
  [...root.querySelectorAll('button')].find(({ textContent }) => textContent?.includes('再练一次'))!.click();
  await vi.waitFor(() =>
    expect(go).toHaveBeenCalledWith('main.exercises', expect.objectContaining({ module: 130 }), { replace: true }),
  );
  expect(platform.calls.at(-1)!.params).toMatchObject({ reviewRecordID: '44' });
});

it('counts a plan as done once all its lectures and topics are', () => {
  const plan = { weikePass: 3, weikeTotal: 3, schedulePass: 0, topics: 0 };
  expect([plan, { ...plan, topics: 2 }, { ...plan, weikePass: 0, weikeTotal: 0 }].map(isPlanDone)).toEqual([
    true,
    false,
    false,
  ]);
  expect([shareOf(1, 3), shareOf(2, 3), shareOf(0, 0)]).toEqual([33.3, 66.7, 0]);
});
