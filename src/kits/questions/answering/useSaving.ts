import { computed, onScopeDispose, ref } from 'vue';
import { formatDate, momentText } from '@/core/text/time';
import { withTimeout } from '@/core/wait';

const longestSave = 45_000;

const showTime = (time: number) =>
  momentText(time, 'day') === momentText(Date.now(), 'day') ? formatDate(time, 'hh:mm') : momentText(time);

/**
 * Wraps `save` so that only one save runs at a time and a failed save is retried once. Also returns the save
 * status. `save` resolves with false if it sent nothing; `savedAt` is then not updated.
 */
export function useSaving(save: () => Promise<unknown>) {
  const savedAt = ref<number>();
  const hasFailed = ref(false);
  let running: Promise<void> | undefined;
  let timer: ReturnType<typeof setInterval> | undefined;

  async function run() {
    try {
      const sent = await withTimeout(longestSave, save()).catch(() => withTimeout(longestSave, save()));
      if (sent !== false) savedAt.value = Date.now();
      hasFailed.value = false;
    } catch (error) {
      hasFailed.value = true;
      throw error;
    }
  }

  const begin = () => {
    running = run().finally(() => {
      running = undefined;
    });
    return running;
  };

  /** Background save. Errors are ignored, because the next save tries again. */
  const saveSilently = async () => {
    if (!running) await begin().catch(() => {});
  };

  /** Manual save. Waits for a running save and then saves again, so that the latest answers are included. */
  async function saveNow() {
    await settled();
    await (running ?? begin());
  }

  /** Resolves once no save is under way. */
  const settled = async () => {
    await running?.catch(() => {});
  };

  function stop() {
    clearInterval(timer);
    timer = undefined;
  }

  function saveEvery(seconds: number, isDue = () => true) {
    stop();
    timer = setInterval(() => {
      if (isDue()) void saveSilently();
    }, seconds * 1000);
  }

  onScopeDispose(stop);

  const line = computed(() => {
    const earlier = savedAt.value ? showTime(savedAt.value) : '';
    if (hasFailed.value) return `答案保存失败，请检查网络。${earlier && `上次保存成功时间 ${earlier}`}`;
    return earlier ? `答案保存时间 ${earlier}` : '答案可手动和自动保存';
  });

  return { savedAt, hasFailed, line, saveSilently, saveNow, saveEvery, settled, stop };
}
