import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { createApp, h, nextTick, ref, withDirectives } from 'vue';
import { useOverlays } from '@/core/overlays';
import CodeInput from './CodeInput.vue';
import { $inputArea } from './inputArea';
import PhotoField from './PhotoField.vue';
import { vSetFocus } from './setFocus';

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

it.each([
  ['typed', ['1', '12', '123', '1234', '12345'], ['1234'], '1234'],
  ['typed with letters in between', ['1', '1a', '1a2'], [], '12'],
  ['corrected', ['1', '12', '123', '1234', '123', '1235'], ['1234', '1235'], '1235'],
  ['pasted', ['1234 '], ['1234'], '1234'],
  ['pasted and cleared again', ['1234', ''], [], ''],
])('emits each complete code once when the input is %s', async (_, texts, reported, left) => {
  const code = ref('');
  const onComplete = vi.fn();
  const root = document.createElement('div');
  createApp(() =>
    h(CodeInput, {
      modelValue: code.value,
      'onUpdate:modelValue': (value: string) => (code.value = value),
      onComplete,
    }),
  ).mount(root);
  const field = root.querySelector('input')!;
  for (const text of texts) {
    field.value = text;
    field.dispatchEvent(new Event('input'));
    await nextTick();
  }
  vi.advanceTimersByTime(600);
  expect(onComplete.mock.calls.flat()).toEqual(reported);
  expect(code.value).toBe(left);
});

it('closes the input bar on a second call', async () => {
  const written = $inputArea();
  await vi.advanceTimersByTimeAsync(0);
  expect(useOverlays().overlays).toHaveLength(1);
  await $inputArea();
  expect(useOverlays().overlays).toHaveLength(0);
  expect(await written).toBeUndefined();
});

it('removes one photo per double tap', async () => {
  const photos = ref(['a', 'b', 'c', 'd']);
  const root = document.createElement('div');
  createApp(() =>
    h(PhotoField, {
      label: '',
      modelValue: photos.value,
      'onUpdate:modelValue': (value: string[]) => (photos.value = value),
    }),
  ).mount(root);
  for (const pause of [300, 300, 0]) {
    root.querySelector<HTMLElement>('.remove')!.click();
    await nextTick();
    vi.advanceTimersByTime(pause);
  }
  expect(photos.value).toEqual(['c', 'd']);
});

it('leaves the focus in the password field if the user is typing there before the form takes the focus', () => {
  const root = document.body.appendChild(document.createElement('div'));
  createApp(() =>
    withDirectives(h('form', [h('input', { name: 'account' }), h('input', { name: 'password' })]), [[vSetFocus, true]]),
  ).mount(root);
  const password = root.querySelector<HTMLInputElement>('[name=password]')!;
  password.focus();
  vi.advanceTimersByTime(600);
  expect(document.activeElement).toBe(password);
});
