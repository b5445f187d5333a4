import { onScopeDispose, ref } from 'vue';

/** The minutes that are left of a paper's time, below 0 once it is over. */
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
