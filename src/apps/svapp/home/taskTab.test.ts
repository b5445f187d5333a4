import { expect, it, vi } from 'vitest';
import { usePrompt } from '@/core/prompt';
import { useUser } from '@/core/session';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { openScreen } from '../../../../tests/openScreen';
import { platform } from '../../../../tests/platform';
import { currentChapter } from '../review/chapter';
import * as choice from '@/ui/choices/chooseOption';
import TaskTab from './TaskTab.vue';

it('keeps linking to the displayed chapter while another chapter is loading', async () => {
  useUser().loginEnd({ ssk: 'pupil', data: { uid: 1, schoolTypeID: 2 } });
  const go = fakeNavigation();
  platform.answer('selvo/task/page', {
    data: { title: '中考', task: { scheduleID: 5, title: '第一章', situation: [{ type: 1, list: [] }] } },
  });
  const { root, show } = openScreen(TaskTab);
  await vi.waitFor(() => expect(root.textContent).toContain('第一章'));
  platform.answer('selvo/task/page', () => new Promise(() => {}));
  show(false);
  currentChapter.value = 6;
  show(true);
  [...root.querySelectorAll('button')].find((button) => button.textContent!.includes('导师点评'))!.click();
  expect(go).toHaveBeenCalledWith('main.tutorComment', { id: 5 });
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
