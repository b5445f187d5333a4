import { reactive, ref, watch } from 'vue';
import { deviceStore } from '@/core/storage';
import { chooseSide } from '@/kits/questions/answering/chooseAnswers';
import { withoutSentFile, type Piece } from '@/kits/questions/answering/pieces';
import { readTaskAnswer } from './taskAnswer';

interface Draft {
  text: string;
  pieces: Piece[];
  /** The answer that the platform had when this draft was started. */
  handedIn: string;
  /** The answers sent since the draft was started. The platform may have one of them even if its reply was lost. */
  sent?: string[];
}

const drafts = deviceStore<Draft>('taskAnswers');

/** The answers sent since the app was started, by draft key. Shared by all visits to a task, because an earlier one may still be sending. */
const sentAnswers = new Map<string, Set<string>>();

/** Compares answers by content, because the platform may serialise the same answer differently. */
const isSame = (one: string, other: string) =>
  JSON.stringify(readTaskAnswer(one)) === JSON.stringify(readTaskAnswer(other));

/**
 * Holds the answer to a homework task while the user writes it. Starts from the answer that was
 * already handed in, and stores changes as a draft until `forget` is called.
 */
export function useTaskDraft(key: string, handedIn = '') {
  const given = readTaskAnswer(handedIn);
  const text = ref(given.text);
  const pieces = reactive(given.pieces);
  const sent = sentAnswers.get(key) ?? new Set<string>();
  sentAnswers.set(key, sent);
  let isChanged = false;
  let isOver = false;

  const keep = () =>
    isOver
      ? undefined
      : drafts.set(key, { text: text.value, pieces: pieces.map(withoutSentFile), handedIn, sent: [...sent] });

  watch(
    [text, pieces],
    () => {
      isChanged = true;
      void keep();
    },
    { deep: true },
  );

  void drafts.get(key).then(async (draft) => {
    if (!draft || isChanged) return;
    if (![draft.handedIn, ...(draft.sent ?? [])].some((one) => isSame(one, handedIn))) {
      const choice = await chooseSide('这个任务');
      if (choice === 'elsewhere') void drafts.remove(key);
      if (choice !== 'here') return;
    }
    for (const one of draft.sent ?? []) sent.add(one);
    text.value = draft.text;
    pieces.splice(0, pieces.length, ...draft.pieces);
  });

  /** True if the platform's current answer came from another device after this screen opened. */
  const isNews = (present: string) => ![handedIn, ...sent].some((one) => isSame(one, present));

  /** Records an answer that is about to be sent, so that it isn't mistaken for another device's later. */
  function sending(answer = '') {
    sent.add(answer);
    return keep();
  }

  function forget() {
    isOver = true;
    return drafts.remove(key);
  }

  return { text, pieces, isNews, sending, forget };
}
