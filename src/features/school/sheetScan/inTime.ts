import { RequestFailure } from '@/core/requests';

const longestStall = 30_000;

/** Fails as on a lost line once the work has neither ended nor moved for half a minute. */
export function inTime<T>(work: (moves: () => void) => Promise<T>): Promise<T> {
  return new Promise((resolve, reject) => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    function moves() {
      clearTimeout(timer);
      timer = setTimeout(() => reject(new RequestFailure('transport', { msg: '上传失败' })), longestStall);
    }
    moves();
    void work(moves).then(resolve, reject).finally(() => clearTimeout(timer));
  });
}
