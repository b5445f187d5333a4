import { onScopeDispose, reactive } from 'vue';
import { usePrompt } from '@/core/prompt';
import { RequestFailure, type ID } from '@/core/requests';
import { wait } from '@/core/wait';
import type { HomeworkItem } from './detail';

/**
 * Delays before each retry, in milliseconds:
 * - `studied`: the pupil has studied a resource
 * - `again`: the user retries by hand
 * - `task`: an offline task is ticked off
 */
const attempts = {
  studied: [0, 3000, 3000, 3000, 3000, 3000],
  again: [0, 3000, 3000, 3000],
  task: [3000, 3000],
};

/** Reports finished homework items to the server, with several retries so that the pupil's progress is not lost. */
export function useFinishMarks(send: (item: HomeworkItem) => Promise<unknown>) {
  /** Items whose completion the server has not confirmed yet. */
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

  /** Reports an item as finished. Resolves with true if the server has confirmed it. */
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

  /** Returns the state to show for an item. If the server counts it as done, that is undefined, even if no reply confirmed it. */
  const stateOf = ({ status, assignmentItemID }: HomeworkItem) => (status ? undefined : pending.get(assignmentItemID));

  return { pending, finish, stateOf };
}
