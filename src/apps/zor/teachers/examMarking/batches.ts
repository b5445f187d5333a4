import { computed, reactive, ref } from 'vue';
import { sameId } from '@/core/requests';
import { hasUnscored, type Sheet } from '@/features/school/grading/sheets';

/** Number of unmarked students to keep loaded. */
const ahead = 3;

const isSame = (one: Sheet, other: Sheet) =>
  one.answers.some(({ id }) => other.answers.some((answer) => sameId(answer.id, id)));

/**
 * Loads the students to mark, one request per student, because the server shares them out among several
 * teachers. A few are prefetched, so that the next student shows at once. Prefetching stops if the server
 * returns no student or one that is already loaded, and resumes at the next `fill`.
 */
export function useBatches(next: () => Promise<Sheet | undefined>) {
  const sheets = reactive<Sheet[]>([]);
  const state = ref<'asking' | 'failed' | 'idle'>('asking');
  const waiting = () => sheets.filter(hasUnscored).length;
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

  /** Fetches more students. Call it whenever the server has accepted a mark. */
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

  const isOver = computed(() => state.value === 'idle' && !sheets.some(hasUnscored));
  return {
    sheets,
    state,
    isOver,
    fill,
    close: () => {
      isClosed = true;
    },
  };
}
