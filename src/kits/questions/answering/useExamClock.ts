import { onScopeDispose, ref } from 'vue';

/** Counts down a paper's remaining time in minutes; the value turns negative after the time is up. */
export function useExamClock(seconds: number, used: () => number) {
  const left = () => Math.ceil((seconds - Math.floor(used() / 1000)) / 60);
  const minutes = ref(left());

  const timer = setInterval(() => {
    minutes.value = left();
  }, 5000);
  const stop = () => clearInterval(timer);
  onScopeDispose(stop);

  return { minutes, stop };
}
