import { onScopeDispose, reactive, ref, watch } from 'vue';
import { sameId } from '@/core/requests';
import { type Question } from '../questions/question';
import { startAnswer, waitingPieces, type QuestionAnswer } from './answers';
import { isWaiting } from './pieces';

/** Answers that the platform does not have yet, as they are kept on this device. */
export interface Draft {
  answers: QuestionAnswer[];
  /** When they were last changed, and how long they have taken, both in milliseconds. */
  changedAt: number;
  used: number;
}

/** Where the draft of one sheet is kept. */
export interface DraftStore {
  read: () => Promise<Draft | undefined>;
  write: (draft: Draft) => Promise<unknown>;
  remove: () => Promise<unknown>;
}

/** The files of what is uploaded already need no place on the device. */
const withoutSentFiles = (answers: QuestionAnswer[]): QuestionAnswer[] => answers.map(({ id, items }) => ({
  id,
  items: items.map(({ chosen, parts }) => ({
    chosen: [...chosen],
    parts: parts.map((pieces) => pieces.map((piece) => ({ ...piece, file: isWaiting(piece) ? piece.file : undefined }))),
  })),
}));

/**
 * The answers to a paper. Every change is kept on the device at once and stays there
 * until `accept` tells that the platform has it; `draft` is what an earlier visit left.
 */
export function useAnswers(questions: Question[], { store, draft, used }: { store?: DraftStore; draft?: Draft; used: () => number }) {
  const answers = reactive(questions.map((question) => {
    const start = startAnswer(question);
    const kept = draft?.answers.find(({ id, items }) => sameId(id, question.id) && items.length === start.items.length);
    return kept ?? start;
  }));

  /** How often they were changed; `accepted` of these changes are with the platform. */
  const changes = ref(draft ? 1 : 0);
  const accepted = ref(0);
  const isSaved = () => accepted.value === changes.value;

  let writing: ReturnType<typeof setTimeout> | undefined;
  let stored: Promise<unknown> = Promise.resolve();

  /** One after the other, so that an older state never replaces a newer one. */
  const inTurn = (work: () => Promise<unknown>) => {
    stored = stored.then(work).catch((error) => console.warn(error));
    return stored;
  };

  function keep() {
    clearTimeout(writing);
    writing = undefined;
    if (!store || isSaved()) return stored;
    const now = { answers: withoutSentFiles(answers), changedAt: Date.now(), used: used() };
    return inTurn(() => store.write(now));
  }

  watch(answers, () => {
    changes.value++;
    writing ??= setTimeout(() => void keep(), 100);
  }, { deep: true, flush: 'sync' });

  /** The platform has the answers as they were after that many changes. */
  async function accept(version: number) {
    accepted.value = version;
    if (!store || !isSaved() || waitingPieces(answers).length) return;
    clearTimeout(writing);
    writing = undefined;
    await inTurn(store.remove);
  }

  onScopeDispose(() => {
    if (writing) void keep();
  });

  return { answers, changes, isSaved, accept, keep };
}
