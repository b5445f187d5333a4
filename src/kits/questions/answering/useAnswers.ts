import { onScopeDispose, reactive, ref, watch } from 'vue';
import { sameId } from '@/core/requests';
import { type Question } from '@/kits/questions/question/question';
import { startAnswer, waitingPieces, type QuestionAnswer } from './answers';
import { withoutSentFile } from './pieces';

/** Answers that the platform does not have yet, as they are kept on this device. */
export interface Draft {
  answers: QuestionAnswer[];
  /** When they were last changed, and how long they have taken, both in milliseconds. */
  changedAt: number;
  used: number;
  /** They were being handed in when this was written: the platform may have them by now. */
  isHandingIn?: boolean;
}

/** Where the draft of one sheet is kept. */
export interface DraftStore {
  read: () => Promise<Draft | undefined>;
  /** Resolves with false where the device has no room for it. */
  write: (draft: Draft) => Promise<unknown>;
  remove: () => Promise<unknown>;
}

const withoutSentFiles = (answers: QuestionAnswer[]): QuestionAnswer[] => answers.map(({ id, items }) => ({
  id,
  items: items.map(({ chosen, parts }) => ({
    chosen: [...chosen],
    parts: parts.map((pieces) => pieces.map(withoutSentFile)),
  })),
}));

/** The answers that the questions carry, or those of the draft. */
export const answersOf = (questions: Question[], draft?: Draft): QuestionAnswer[] => questions.map((question) => {
  const start = startAnswer(question);
  return draft?.answers.find(({ id, items }) => sameId(id, question.id) && items.length === start.items.length) ?? start;
});

/**
 * The answers to a paper. Every change is kept on the device at once and stays there
 * until `accept` tells that the platform has it; `draft` is what an earlier visit left.
 */
export function useAnswers(questions: Question[], { store, draft, used }: { store?: DraftStore; draft?: Draft; used: () => number }) {
  const answers = reactive(answersOf(questions, draft));

  /** How often they were changed; `accepted` of these changes are with the platform. */
  const changes = ref(draft ? 1 : 0);
  const accepted = ref(0);
  const isSaved = () => accepted.value === changes.value;

  let writing: ReturnType<typeof setTimeout> | undefined;
  /** Which draft is this sheet's: one opened meanwhile may have written its own. */
  let keptAt = draft?.changedAt ?? 0;
  let stored: Promise<unknown> = Promise.resolve();
  /** Whether the answers outlast a closed app. */
  const isKept = ref(true);
  let isDiscarded = false;

  /** One after the other, so that an older state never replaces a newer one. */
  const inTurn = (work: () => Promise<unknown>) => {
    stored = stored.then(work).catch((error) => console.warn(error));
    return stored;
  };

  const hasWaiting = () => waitingPieces(answers).length > 0;

  function keep({ isHandingIn = false } = {}) {
    clearTimeout(writing);
    writing = undefined;
    if (!store || isDiscarded || (isSaved() && !hasWaiting() && !isHandingIn)) return stored;
    const now = { answers: withoutSentFiles(answers), changedAt: Date.now(), used: used(), isHandingIn };
    keptAt = now.changedAt;
    return inTurn(async () => {
      isKept.value = await store.write(now) !== false;
    });
  }

  async function removeKept({ read, remove }: DraftStore) {
    if ((await read())?.changedAt === keptAt) await remove();
  }

  watch(answers, () => {
    changes.value++;
    writing ??= setTimeout(() => void keep(), 100);
  }, { deep: true, flush: 'sync' });

  /** The platform has the answers as they were after that many changes. */
  async function accept(version: number) {
    accepted.value = version;
    if (!store || !isSaved()) return;
    // The platform has all but these: the draft stays, and is newer than what was saved.
    if (hasWaiting()) return void await keep();
    clearTimeout(writing);
    writing = undefined;
    await inTurn(() => removeKept(store));
  }

  /** The paper is handed in: there is nothing to come back to. */
  function discard() {
    isDiscarded = true;
    return store ? inTurn(() => removeKept(store)) : stored;
  }

  onScopeDispose(() => {
    if (writing) void keep();
  });

  return { answers, changes, isSaved, isKept, accept, keep, discard };
}
