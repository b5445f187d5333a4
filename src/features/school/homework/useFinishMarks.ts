import { onScopeDispose, reactive } from 'vue';
import { usePrompt } from '@/core/prompt';
import { RequestFailure, type ID } from '@/core/requests';
import { wait } from '@/core/wait';
import type { HomeworkItem } from './detail';

/** Pauses before the further attempts, in milliseconds. */
const attempts = {
  studied: [0, 3000, 3000, 3000, 3000, 3000],
  again: [0, 3000, 3000, 3000],
  task: [3000, 3000],
};

/** Tells the platform which items are done, as patiently as a studied lesson deserves. */
export function useFinishMarks(send: (item: HomeworkItem) => Promise<unknown>) {
  /** What the platform does not know yet. */
  const pending = reactive(new Map<ID, 'sending' | 'failed'>());
  let isHere = true;
  onScopeDispose(() => {
    isHere = false;
  });

  async function tryFor(item: HomeworkItem, pauses: number[]): Promise<boolean> {
    try {
      await send(item);
      return true;
    } catch (error) {
      const [pause, ...rest] = pauses;
      if (pause === undefined || (error instanceof RequestFailure && error.kind === 'silent')) return false;
      await wait(pause);
      return tryFor(item, rest);
    }
  }

  /** Resolves with whether the platform knows it now. */
  async function finish(item: HomeworkItem, occasion: keyof typeof attempts = 'studied') {
    const { assignmentItemID: id } = item;
    if (item.status || pending.get(id) === 'sending') return item.status;
    pending.set(id, 'sending');
    if (await tryFor(item, attempts[occasion])) {
      pending.delete(id);
      item.status = true;
      return true;
    }
    pending.set(id, 'failed');
    if (isHere) usePrompt().showTip('该学习任务完成状态提交失败，请重新提交');
    return false;
  }

  return { pending, finish };
}
