import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { usePrompt } from '@/core/prompt';
import { openScreen } from '../../../../tests/openScreen';
import { platform } from '../../../../tests/platform';
import BindingCode from './BindingCode.vue';

let issued = 0;
let states: Record<string, object>;

beforeEach(() => {
  vi.useFakeTimers();
  issued = 0;
  states = {};
  platform.answer('parents/user/GetBingCode', () => ({ data: { code: `code ${++issued}` } }));
  platform.answer('parents/user/CheckBingCode', ({ params }) => states[params.code!] ?? { data: {} });
});

afterEach(() => void vi.useRealTimers());

const pass = () => vi.advanceTimersByTimeAsync(2500);
const asked = () =>
  platform.calls.filter(({ route }) => route.endsWith('CheckBingCode')).map(({ params }) => params.code);

it('renews an expired code, shows one dialog after a scan, reports its acceptance even if the reply is lost, and stops polling while hidden', async () => {
  const onAccept = vi.fn();
  const screen = openScreen(BindingCode, {}, { question: (name: string) => `${name}?`, onAccept });
  states['code 1'] = { status: 63 };
  states['code 2'] = { data: { bingStatus: 2, scanUserName: '乐乐' } };
  await pass();
  await pass();
  await pass();
  const { dialogs } = usePrompt();
  expect(dialogs.map(({ body }) => body)).toEqual(['乐乐?']);
  expect(asked()).toEqual(['code 1', 'code 2']);

  states = {};
  // The owner's answer arrives, but the reply is lost.
  platform.answer('parents/user/BingConfirm', () => Promise.reject(new Error()));
  dialogs[0]!.tap(dialogs[0]!.buttons.find(({ text }) => text === '通过')!);
  await pass();
  expect(platform.calls.find(({ route }) => route.endsWith('BingConfirm'))!.params).toMatchObject({
    code: 'code 2',
    status: '1',
  });
  expect(onAccept).toHaveBeenCalledOnce();

  screen.show(false);
  await pass();
  const before = asked().length;
  await pass();
  expect(asked()).toHaveLength(before);
  screen.show(true);
  await pass();
  expect(asked().at(-1)).toBe('code 3');
  screen.close();
});
