import { onScopeDispose, ref } from 'vue';
import { playTime } from '@/core/text/time';

/** Returns a running time such as "03:21", which starts at `spent` milliseconds. */
export function useStopwatch(spent = 0) {
  const start = Date.now() - spent;
  const read = () => playTime((Date.now() - start) / 1000, 2);
  const time = ref(read());
  const timer = setInterval(() => {
    time.value = read();
  }, 1000);
  onScopeDispose(() => clearInterval(timer));
  return time;
}
