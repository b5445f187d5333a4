import { createPinia, setActivePinia } from 'pinia';
import { expect, it, vi } from 'vitest';
import { createApp, h, nextTick, reactive } from 'vue';
import ActionButton from '../buttons/ActionButton.vue';
import EntryForm from './EntryForm.vue';
import FormField from './FormField.vue';

const settled = () => new Promise((resolve) => setTimeout(resolve));

it("a form focuses the invalid field, and while it submits it can't be changed or submitted again", async () => {
  setActivePinia(createPinia());
  const entry = reactive({ name: '' });
  let finish = () => {};
  const save = vi.fn(
    () =>
      new Promise<void>((resolve) => {
        finish = resolve;
      }),
  );
  const root = document.body.appendChild(document.createElement('div'));
  createApp(() =>
    h(EntryForm, { onSubmit: save }, () => [
      h(FormField, {
        label: '姓名',
        modelValue: entry.name,
        'onUpdate:modelValue': (name = '') => {
          entry.name = name;
        },
        error: entry.name ? '' : '请填写姓名',
      }),
      h(ActionButton, { type: 'submit' }, () => '提交'),
    ]),
  ).mount(root);
  const field = root.querySelector('input')!;
  const button = root.querySelector<HTMLElement>('[type=submit]')!;

  field.dispatchEvent(new Event('focusout', { bubbles: true }));
  await nextTick();
  expect(root.textContent).not.toContain('请填写姓名');

  button.click();
  await settled();
  expect(root.textContent).toContain('请填写姓名');
  expect(document.activeElement).toBe(field);
  expect(save).not.toHaveBeenCalled();

  entry.name = '宇航';
  await nextTick();
  button.click();
  await settled();
  button.click();
  expect(save).toHaveBeenCalledTimes(1);
  expect(field.readOnly).toBe(true);

  finish();
  await settled();
  expect(field.readOnly).toBe(false);
  button.click();
  await settled();
  expect(save).toHaveBeenCalledTimes(2);
});
