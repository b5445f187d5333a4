import { onScopeDispose, ref } from 'vue';

/** Counts seconds down to 0. Reads the clock on each tick, because phones throttle timers while the app is in the background. */
export function useCountdown() {
  const secondsLeft = ref(0);
  let timer: ReturnType<typeof setInterval>;
  let isOver = false;

  function stop() {
    clearInterval(timer);
    secondsLeft.value = 0;
  }

  function start(seconds: number) {
    if (isOver) return;
    const end = performance.now() + seconds * 1000;
    clearInterval(timer);
    secondsLeft.value = seconds;
    timer = setInterval(() => {
      secondsLeft.value = Math.max(Math.round((end - performance.now()) / 1000), 0);
      if (!secondsLeft.value) clearInterval(timer);
    }, 1000);
  }

  onScopeDispose(() => {
    isOver = true;
    clearInterval(timer);
  });
  return { secondsLeft, start, stop };
}
