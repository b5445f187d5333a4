import { expect, it, vi } from 'vitest';
import { usePrompt } from '@/core/prompt';
import { useUser } from '@/core/session';
import { fakeNavigation } from '../../../../../tests/fakeNavigation';
import { openScreen } from '../../../../../tests/openScreen';
import { platform } from '../../../../../tests/platform';
import TestRecordsScreen from './TestRecordsScreen.vue';

it('asks before deleting a test only once it knows whether results are deleted too', async () => {
  useUser().loginEnd({ data: { uid: 1 } });
  Object.assign(useUser().info!, { bvinfo: { uid: 1, ssk: 's', host: 'https://east.test' } });
  fakeNavigation();
  platform.answer('dsapi/class/getList', { data: { class: [{ id: 3, name: '三班' }] } });
  const handedIn = (submitNum: number) =>
    platform.answer('evaluation/scanExam/list', { data: { list: [{ scanExamID: 5, name: '单元测试', submitNum }] } });
  handedIn(0);
  const { root, close } = openScreen(TestRecordsScreen);
  const remove = () => root.querySelector<HTMLElement>('[aria-label="删除单元测试"]')!.click();
  await vi.waitFor(remove);
  await vi.waitFor(() => expect(usePrompt().dialogs.map(({ body }) => body)).toEqual(['确定要删除吗？']));
  usePrompt().dialogs[0]!.close();

  platform.answer('evaluation/scanExam/list', { status: 1 });
  remove();
  await vi.waitFor(() => expect(usePrompt().tips).toHaveLength(1));
  expect(usePrompt().dialogs).toEqual([]);

  handedIn(2);
  remove();
  await vi.waitFor(() => expect(usePrompt().dialogs[0]?.body).toContain('成绩会一起删除'));
  close();
});
