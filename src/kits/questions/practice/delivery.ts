import { reactive } from 'vue';
import { failureText, RequestFailure } from '@/core/requests';
import { watchSignOut } from '@/core/session';
import { createQueue } from '@/core/queue';
import { wait } from '@/core/wait';
import type { QuestionAnswer } from '@/kits/questions/answering/answers';
import { hasOnlyChoices, type Question } from '@/kits/questions/question/question';
import { follow } from './keptRun';
import type { PlayedQuestion, Run } from './run';

/** Delays before each retry, in milliseconds. The last one repeats. */
const pauses = [1000, 3000, 8000, 15_000];

const networkReturns = () =>
  new Promise((resolve) => {
    window.addEventListener('online', resolve, { once: true });
  });

/**
 * Calls `send` and retries it for as long as the network fails. Gives up if the platform rejects the
 * request or the server keeps returning an HTTP error.
 */
async function retryUntilSent<T>(send: () => Promise<T>): Promise<T> {
  const stillSignedIn = watchSignOut();
  for (let tries = 0; ; tries++) {
    try {
      return await send();
    } catch (error) {
      if (!(error instanceof RequestFailure) || error.kind !== 'transport') throw error;
      if (error.httpStatus && tries >= pauses.length) throw error;
      await Promise.race([wait(pauses[tries] ?? pauses.at(-1)!), networkReturns()]);
      await stillSignedIn();
    }
  }
}

/** An answer that the pupil has given. It stays on the device until the platform has it. */
export interface GivenAnswer {
  position: number;
  question: PlayedQuestion;
  answer: QuestionAnswer;
  shownAt: number;
  duration: number;
  /** Marks the answer as being sent. Call the returned function once the platform has accepted it. */
  sending: () => () => unknown;
}

interface DeliveryOptions {
  /** False once the pupil has left the run. */
  isHere: () => boolean;
  /** Called when the platform has accepted an answer, also if the pupil has left. */
  onArrived: () => void;
  /** Called if the platform didn't accept an answer that was sent in the background, and the pupil is still here. */
  reopen: (given: GivenAnswer, reason: string) => void;
}

/** Sends the answers of a practice run to the platform, one after another. */
export function createDelivery(run: Run, { isHere, onArrived, reopen }: DeliveryOptions) {
  const { entries, closedBy = 'score' } = run;
  const last = entries.length - 1;
  const queue = createQueue();
  /** Positions of the exercises whose answers the platform didn't accept; they must be answered again. */
  const refused = reactive(new Set<number>());
  /** The answer to the last exercise, while it is held back. */
  let heldBack: GivenAnswer | undefined;

  /** True for the last exercise if its answer would close the run before the `refused` exercises are answered again. */
  const mustWait = (position: number) => position === last && refused.size > 0 && !run.maySkip;

  const closing = (position: number, question: Question) => {
    if (closedBy === 'nothing' || position !== last) return 0;
    return closedBy !== 'score' || hasOnlyChoices(question) ? 1 : undefined;
  };

  async function deliver(given: GivenAnswer, withRetries: typeof retryUntilSent) {
    const { position, question, answer, shownAt, duration } = given;
    const entry = entries[position]!;
    const accept = given.sending();
    const submitExam = closing(position, question);
    const message = { entry, question, answer, submit: shownAt, duration, submitExam } as const;
    const receipt = await withRetries(() => run.send(message));
    entry.aqid = receipt.aqid;
    for (const item of question.items) item.answerID = receipt.answer[item.id];
    onArrived();
    void accept();
    run.answered?.({ entry, question, position });
    if (submitExam) run.closed?.();
    if (!heldBack) return;
    sendInBackground(heldBack);
    heldBack = undefined;
  }

  /** Sends an answer in the background, and retries until it arrives. */
  function sendInBackground(given: GivenAnswer) {
    const { position } = given;
    const stillSignedIn = watchSignOut();
    const sending = queue.add(async () => {
      // Let the right/wrong marks render first.
      await wait(60);
      await stillSignedIn();
      // Not before its turn, because the answer to the last exercise may be ahead in the queue and must still wait.
      refused.delete(position);
      if (mustWait(position)) {
        heldBack = given;
        return;
      }
      await deliver(given, retryUntilSent).catch((error) => {
        refused.add(position);
        // If the pupil has left, the draft stays, and the next visit sends it again.
        if (isHere()) reopen(given, failureText(error));
      });
    });
    void follow(run, entries[position]!, sending);
  }

  return {
    refused,
    mustWait,
    sendInBackground,
    /** Sends an answer once, after those in flight. Rejects if it fails. */
    sendNow: (given: GivenAnswer) => queue.add(() => deliver(given, (send) => send())),
    /** Resolves when no answer is in flight. */
    settled: queue.settled,
  };
}
