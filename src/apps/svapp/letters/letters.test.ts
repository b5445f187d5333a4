import { nextTick } from 'vue';
import { expect, it, vi } from 'vitest';
import { useUser } from '@/core/session';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { openScreen } from '../../../../tests/openScreen';
import { platform } from '../../../../tests/platform';
import { join } from '@/features/messages/chat/message';
import { getConversation } from './api';
import LettersScreen from './LettersScreen.vue';

it('deletes only the selected letters, and keeps the selection if deleting fails', async () => {
  fakeNavigation();
  platform.answer('selvo/message/list', {
    data: { list: [1, 2, 3].map((id) => ({ id, letterType: 5, value: `第${id}封` })) },
  });
  const { root } = openScreen(LettersScreen);
  await vi.waitFor(() => expect(root.querySelectorAll('article')).toHaveLength(3));
  const tap = async (text: string) => {
    [...root.querySelectorAll('button')].find((button) => button.textContent!.includes(text))!.click();
    await nextTick();
  };
  for (const text of ['编辑', '第1封', '第2封', '第3封', '第2封']) await tap(text);

  platform.answer('selvo/message/deleteStation', { status: 1, msg: '系统繁忙' });
  await tap('删除');
  await vi.waitFor(() => expect(platform.routes()).toContain('selvo/message/deleteStation'));
  await vi.waitFor(() => expect(root.querySelector('[aria-busy]')).toBeNull());
  expect(root.querySelectorAll('article')).toHaveLength(3);

  platform.answer('selvo/message/deleteStation');
  await tap('删除（2）');
  await vi.waitFor(() =>
    expect([...root.querySelectorAll('article')].map(({ textContent }) => textContent)).toEqual([
      expect.stringContaining('第2封'),
    ]),
  );
  expect(root.textContent).toContain('编辑');
});

it('loads a conversation oldest first, and handles an empty one', async () => {
  useUser().loginEnd({ ssk: 'pupil', data: { uid: 1 } });
  platform.answer('selvo/message/view', {
    data: {
      list: [
        { sendID: 1, type: 4, value: '在' },
        { sendID: 2, type: 7, value: 'a.mp3' },
      ],
    },
  });
  const read = await getConversation(2);
  expect(read).toMatchObject([
    { isOwn: false, kind: 'voice' },
    { isOwn: true, kind: 'text', value: '在' },
  ]);
  // Loading the conversation again adds no duplicates.
  expect(join(read, await getConversation(2))).toHaveLength(2);
  platform.answer('selvo/message/view', { data: null });
  expect(await getConversation(2)).toEqual([]);
});
