import { expect, it, vi } from 'vitest';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { openScreen } from '../../../../tests/openScreen';
import { platform } from '../../../../tests/platform';
import { microLessonsOptions } from './options';
import SearchScreen from './SearchScreen.vue';

it("checks the user's access before playing a lesson that was found by searching", async () => {
  const go = fakeNavigation();
  const open = vi.fn();
  microLessonsOptions.choose({ open });
  platform.answer('tsapi/resource/getList', { data: { list: [{ id: 7, title: '函数' }] } });
  const { root, submit } = openScreen(SearchScreen);
  const field = root.querySelector('input')!;
  field.value = '函数';
  field.dispatchEvent(new Event('input'));
  submit();
  await vi.waitFor(() => root.querySelector<HTMLElement>('.lesson')!.click());
  expect(open.mock.calls).toMatchObject([[{ id: 7 }, undefined]]);
  expect(go).not.toHaveBeenCalled();
});
