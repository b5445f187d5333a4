import { expect, it } from 'vitest';
import { h, nextTick, ref, type Component } from 'vue';
import { openScreen } from '../../../../tests/openScreen';
import { createQuestionCache } from './createQuestionCache';
import QuestionPager from './QuestionPager.vue';
import { readQuestion } from './readQuestion';

it("restores a question's own item index when a button switches to that question", async () => {
  const index = ref(0);
  const itemIndex = ref(0);
  const questions = createQuestionCache(
    async () => undefined,
    [3, 2].map((items, id) => readQuestion({ id, item: Array.from({ length: items }, () => ({ type: 2 })) })),
  );
  const { close } = openScreen({
    setup: () => () =>
      h(
        QuestionPager as Component,
        {
          modelValue: index.value,
          'onUpdate:modelValue': (page: number) => {
            index.value = page;
          },
          itemIndex: itemIndex.value,
          'onUpdate:itemIndex': (item: number) => {
            itemIndex.value = item;
          },
          questions,
          total: 2,
        },
        () => [],
      ),
  });
  async function show(change: () => void) {
    change();
    await nextTick();
    await nextTick();
    return itemIndex.value;
  }
  expect(
    await show(() => {
      itemIndex.value = 2;
    }),
  ).toBe(2);
  expect(
    await show(() => {
      index.value = 1;
    }),
  ).toBe(0);
  expect(
    await show(() => {
      index.value = 0;
    }),
  ).toBe(2);
  // A tap on the answer card sets both the question and the item, so that item index must be used.
  expect(
    await show(() => {
      index.value = 1;
      itemIndex.value = 1;
    }),
  ).toBe(1);
  close();
});
