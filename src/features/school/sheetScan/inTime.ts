import { RequestFailure } from '@/core/requests';

const longestStall = 30_000;

/** Rejects with a transport failure if `work` neither finishes nor reports progress (by calling `moves`) for 30 seconds. */
export function inTime<T>(work: (moves: () => void) => Promise<T>): Promise<T> {
  return new Promise((resolve, reject) => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    function moves() {
      clearTimeout(timer);
      timer = setTimeout(() => reject(new RequestFailure('transport', { msg: '上传失败' })), longestStall);
    }
    moves();
    void work(moves)
      .then(resolve, reject)
      .finally(() => clearTimeout(timer));
  });
}
