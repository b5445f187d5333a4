import { expect, it, vi } from 'vitest';
import { nextTick } from 'vue';
import { usePrompt } from '@/core/prompt';
import { useUser } from '@/core/session';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { openScreen } from '../../../../tests/openScreen';
import { platform } from '../../../../tests/platform';
import { currentChapter } from '../review/chapter';
import * as choice from '@/ui/choices/chooseOption';
import TaskTab from './TaskTab.vue';

it('keeps linking to the displayed chapter while another chapter is loading, and begins its tests', async () => {
  useUser().loginEnd({ ssk: 'pupil', data: { uid: 1, schoolTypeID: 2 } });
  const go = fakeNavigation();
  const situation = [{ type: 1, typeStatus: 1 }, { type: 5 }];
  const chapter = { data: { task: { scheduleID: 5, title: '第一章', situation } } };
  platform.answer('selvo/task/page', ({ params }) =>
    params.scheduleID === '6' ? new Promise<object>(() => {}) : chapter,
  );
  platform.answer('selvo/task/study', { data: { content: { situation: [{ eid: 1 }] } } });
  const { root, show } = openScreen(TaskTab);
  await vi.waitFor(() => expect(root.textContent).toContain('第一章'));
  show(false);
  currentChapter.value = 6;
  await nextTick();
  show(true);
  await nextTick();
  const tap = (name: string) =>
    [...root.querySelectorAll('button')].find((button) => button.textContent!.includes(name))!.click();
  tap('导师点评');
  expect(go).toHaveBeenCalledWith('main.tutorComment', { id: 5 });
  tap('学情评估');
  expect(go).toHaveBeenLastCalledWith('main.sectionReport', { scheduleID: 5, aeid: undefined, type: 1 });
  tap('综合测试');
  await vi.waitFor(() => expect(go.mock.lastCall?.[0]).toBe('main.exercises'));
  expect(platform.calls.at(-1)!.params).toMatchObject({ scheduleID: '5', typeID: '5' });
});

it('can still switch to a study target if the platform did so, but its reply was lost', async () => {
  useUser().loginEnd({ ssk: 'pupil', data: { uid: 1, schoolTypeID: 2 } });
  const go = fakeNavigation();
  const target = 'selvo/task/setTarget';
  let current = 1;
  platform.answer('selvo/task/page', { data: { task: { scheduleID: 5, title: '第一章', situation: [{ type: 1 }] } } });
  platform.answer('selvo/task/targetList', () => ({
    data: { textbook: [1, 2].map((scheduleID) => ({ scheduleID, current: scheduleID === current })) },
  }));
  platform.answer(target, () => {
    current = 2;
    throw new Error('lost');
  });
  vi.spyOn(choice, 'chooseOption').mockResolvedValue({ id: 2, name: '' });
  const { root } = openScreen(TaskTab);
  const button = await vi.waitUntil(() =>
    [...root.querySelectorAll('button')].find(({ textContent }) => textContent.includes('切换导师任务')),
  );
  button.click();
  await vi.waitFor(() => expect(usePrompt().tips).toHaveLength(1));
  platform.answer(target);
  button.click();
  await vi.waitFor(() => expect(go).toHaveBeenCalledWith('main.changeSection'));
});
