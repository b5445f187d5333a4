import { computed, reactive, ref } from 'vue';
import { sameId } from '@/core/requests';
import { waits, type Sheet } from '@/features/school/grading/sheets';

/** So many students wait behind the one on screen. */
const ahead = 3;

const isSame = (one: Sheet, other: Sheet) => one.answers.some(({ id }) => other.answers.some((answer) => sameId(answer.id, id)));

/**
 * The platform hands out one student after the other, to several teachers. Some are
 * fetched ahead, so that the next is there at once; where the platform gives the same
 * one until it is scored, the next is fetched as soon as that has arrived.
 */
export function useBatches(next: () => Promise<Sheet | undefined>) {
  const sheets = reactive<Sheet[]>([]);
  const state = ref<'asking' | 'failed' | 'idle'>('asking');
  const waiting = () => sheets.filter(waits).length;
  let isAsking = false;
  let isStale = false;
  let isClosed = false;

  async function fetchAhead() {
    while (waiting() < ahead && !isClosed) {
      const sheet = await next();
      if (isClosed || !sheet || sheets.some((one) => isSame(one, sheet))) return;
      sheets.push(sheet);
    }
  }

  /** To be called whenever the platform has taken a mark. */
  async function fill() {
    isStale = isAsking;
    if (isAsking) return;
    isAsking = true;
    state.value = 'asking';
    try {
      do {
        isStale = false;
        await fetchAhead();
      } while (isStale as boolean);
      state.value = 'idle';
    } catch (error) {
      state.value = 'failed';
      throw error;
    } finally {
      isAsking = false;
    }
  }

  const isOver = computed(() => state.value === 'idle' && !sheets.some(waits));
  return { sheets, state, isOver, fill, close: () => { isClosed = true; } };
}
