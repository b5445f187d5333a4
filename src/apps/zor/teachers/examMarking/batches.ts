import { computed, reactive, ref } from 'vue';
import { hasUnscored, type Sheet } from '@/features/school/grading/sheets';

/** Number of unmarked students to keep loaded. */
const ahead = 3;

/** Milliseconds before asking again if the server still returns a student who has just been marked here. */
const pause = 2000;

/**
 * Loads the students to mark, one request per student, because the server shares them out among several
 * teachers. A few are prefetched, so that the next student shows at once. Prefetching stops if the server
 * returns no student or one that is already loaded, and resumes at the next `fill`. For a student who is
 * already loaded, `next` must resolve with that sheet from `sheets`, or with nothing if all students are marked.
 */
export function useBatches(next: () => Promise<Sheet | undefined>) {
  const sheets = reactive<Sheet[]>([]);
  const state = ref<'asking' | 'failed' | 'idle'>('asking');
  const waiting = () => sheets.filter(hasUnscored).length;
  /**
   * True if the server returned no student although none was waiting here. While one is waiting, a reply without a
   * student doesn't mean the end, because the server may hand out the next student only after that one is marked.
   */
  const isExhausted = ref(false);
  let asking: Promise<void> | undefined;
  let isStale = false;
  let isClosed = false;
  let later: ReturnType<typeof setTimeout> | undefined;

  async function fetchAhead() {
    while (waiting() < ahead && !isClosed) {
      const hadNone = !waiting();
      const sheet = await next();
      isExhausted.value = hadNone && !sheet;
      if (isClosed || !sheet || sheets.includes(sheet)) return;
      sheets.push(sheet);
    }
  }

  async function ask() {
    clearTimeout(later);
    state.value = 'asking';
    try {
      do {
        isStale = false;
        await fetchAhead();
      } while (isStale as boolean);
      state.value = 'idle';
      if (!isExhausted.value && !waiting()) later = setTimeout(() => fill().catch(() => {}), pause);
    } catch (error) {
      state.value = 'failed';
      throw error;
    } finally {
      asking = undefined;
    }
  }

  /** Fetches more students. Call it whenever the server has accepted a mark. If a request is under way, it waits for that one, too. */
  async function fill() {
    if (isClosed) return;
    isStale = true;
    await (asking ??= ask());
  }

  const isOver = computed(() => state.value === 'idle' && isExhausted.value && !waiting());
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
