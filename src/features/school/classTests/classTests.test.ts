import { beforeEach, expect, it, vi } from 'vitest';
import { usePrompt } from '@/core/prompt';
import { useUser } from '@/core/session';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { openScreen } from '../../../../tests/openScreen';
import { platform } from '../../../../tests/platform';
import ClassTestsScreen from './ClassTestsScreen.vue';

let answerStatus: number;
beforeEach(() => {
  useUser().loginEnd({
    ssk: 'parent',
    data: { uid: 9, children: [{ uid: 1, ssk: 'a', bvinfo: { uid: 10, ssk: 'aa', host: 'https://school.test' } }] },
  });
  fakeNavigation();
  answerStatus = 0;
  platform.answer('evaluation/stuScanExam/list', () => ({
    data: { list: [{ aeid: 5, name: '单元测试', type: 0, answerStatus }] },
  }));
});

it('warns that the result is deleted too if the test was handed in after the list loaded', async () => {
  const { root, close } = openScreen(ClassTestsScreen);
  const remove = () => root.querySelector<HTMLElement>('[aria-label="删除单元测试"]');
  await vi.waitFor(() => expect(remove()).not.toBeNull());
  answerStatus = 2;
  remove()!.click();
  await vi.waitFor(() => expect(JSON.stringify(usePrompt().dialogs)).toContain('成绩会一起删除'));
  close();
});

it('shows that a test was handed in that a notification had opened', async () => {
  const { root, comeBack, close } = openScreen(ClassTestsScreen);
  await vi.waitFor(() => expect(root.textContent).toContain('开始练习'));
  answerStatus = 2;
  await comeBack();
  await vi.waitFor(() => expect(root.textContent).not.toContain('开始练习'));
  close();
});
