/** An upload is given up after this many milliseconds without progress. There is no limit on its total time. */
const longestStall = 30_000;

/** Calls `giveUp` if an upload makes no progress for too long. Call `restart` on each progress report, and `stop` at the end. */
export function stallTimer(giveUp: () => void) {
  let timer = setTimeout(giveUp, longestStall);
  const stop = () => clearTimeout(timer);
  return {
    stop,
    restart() {
      stop();
      timer = setTimeout(giveUp, longestStall);
    },
  };
}
