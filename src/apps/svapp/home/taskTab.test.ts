import { expect, it, vi } from 'vitest';
import { useUser } from '@/core/session';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { openScreen } from '../../../../tests/openScreen';
import { platform } from '../../../../tests/platform';
import { currentChapter } from '../review/chapter';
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
