import { onScopeDispose, ref } from 'vue';

/** The minutes that are left of a paper's time, below 0 once it is over. `onChange` hears of each new minute. */
export function useExamClock(seconds: number, used: () => number, onChange: (minutes: number) => void) {
  const minutes = ref(Infinity);

  function look() {
    const left = Math.ceil((seconds - Math.floor(used() / 1000)) / 60);
    if (left === minutes.value) return;
    minutes.value = left;
    onChange(left);
  }

  const timer = setInterval(look, 5000);
  const stop = () => clearInterval(timer);
  onScopeDispose(stop);
  look();

  return { minutes, stop };
}
