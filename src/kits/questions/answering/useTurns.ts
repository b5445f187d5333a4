import { ref, type Ref } from 'vue';
import { wait } from '@/core/wait';
import type { Question } from '@/kits/questions/question/question';

/**
 * Turns a sheet's pages after a tap on a button or a choice. Taps are blocked while a
 * page turns, so that a double tap doesn't answer the next question.
 */
export function useTurns(questions: Question[], { index, itemIndex, pages = questions.length }: {
  index: Ref<number>;
  itemIndex: Ref<number>;
  /** Total number of pages, if there are extra pages after the last question. */
  pages?: number;
}) {
  const isTurning = ref(false);

  async function turn(delay: number, step: () => void) {
    if (isTurning.value) return;
    isTurning.value = true;
    await wait(delay);
    step();
    await wait(500 - delay);
    isTurning.value = false;
  }

  const move = (by: number) => turn(0, () => {
    index.value = (index.value + by + pages) % pages;
  });

  /** After a single choice, moves on to the next item or the next page. */
  const goOn = () => turn(100, () => {
    if (itemIndex.value < questions[index.value]!.items.length - 1) itemIndex.value++;
    else if (index.value < pages - 1) index.value++;
  });

  return { isTurning, next: () => move(1), previous: () => move(-1), goOn };
}
