import { ref, type Ref } from 'vue';
import { wait } from '@/core/wait';
import type { Question } from '@/kits/questions/question/question';

/** Makes one move at a time. `isTurning` is true for 500 ms per move, so that a double tap can be ignored instead of answering what comes next. */
export function useTurning() {
  const isTurning = ref(false);

  async function turn(delay = 0, step = () => {}) {
    if (isTurning.value) return;
    isTurning.value = true;
    await wait(delay);
    step();
    await wait(500 - delay);
    isTurning.value = false;
  }

  return { isTurning, turn };
}

/** Moves between the questions of an answer sheet, one question per page. */
export function useTurns(
  questions: Question[],
  {
    index,
    itemIndex,
    pages = questions.length,
  }: {
    index: Ref<number>;
    itemIndex: Ref<number>;
    /** Total number of pages, if there are extra pages after the last question. */
    pages?: number;
  },
) {
  const { isTurning, turn } = useTurning();

  const move = (by: number) =>
    turn(0, () => {
      index.value = (index.value + by + pages) % pages;
    });

  /** Moves on to the question's next item, or else to the next page. Call it after a single-choice item is answered. */
  const goOn = () =>
    turn(100, () => {
      if (itemIndex.value < questions[index.value]!.items.length - 1) itemIndex.value++;
      else if (index.value < pages - 1) index.value++;
    });

  return { isTurning, next: () => move(1), previous: () => move(-1), goOn };
}
