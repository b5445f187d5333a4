import { reactive, ref, watch } from 'vue';
import { deviceStore } from '@/core/storage';
import { chooseSide } from '@/kits/questions/answering/chooseAnswers';
import { withoutSentFile, type Piece } from '@/kits/questions/answering/pieces';
import { readTaskAnswer } from './taskAnswer';

interface Draft {
  text: string;
  pieces: Piece[];
  /** What had been handed in when it was begun. */
  handedIn: string;
  /** What was sent since: the platform may have it although its answer was lost. */
  sent?: string[];
}

const drafts = deviceStore<Draft>('taskAnswers');

/** The platform may write the same answer in another way. */
const isSame = (one: string, other: string) => JSON.stringify(readTaskAnswer(one)) === JSON.stringify(readTaskAnswer(other));

/** A task's answer while it is written: it begins with what was handed in, and stays on the device until it is handed in itself. */
export function useTaskDraft(key: string, handedIn = '') {
  const given = readTaskAnswer(handedIn);
  const text = ref(given.text);
  const pieces = reactive(given.pieces);
  const sent: string[] = [];
  let isChanged = false;
  let isOver = false;

  const keep = () => (isOver ? undefined : drafts.set(key, { text: text.value, pieces: pieces.map(withoutSentFile), handedIn, sent: [...sent] }));

  watch([text, pieces], () => {
    isChanged = true;
    void keep();
  }, { deep: true });

  void drafts.get(key).then(async (draft) => {
    if (!draft || isChanged) return;
    if (![draft.handedIn, ...draft.sent ?? []].some((one) => isSame(one, handedIn))) {
      const choice = await chooseSide('这个任务');
      if (choice === 'elsewhere') void drafts.remove(key);
      if (choice !== 'here') return;
    }
    sent.push(...draft.sent ?? []);
    text.value = draft.text;
    pieces.splice(0, pieces.length, ...draft.pieces);
  });

  /** Whether this answer came from elsewhere since. */
  const isNews = (present: string) => ![handedIn, ...sent].some((one) => isSame(one, present));

  /** Tells that an answer is on its way. */
  function sending(answer = '') {
    sent.push(answer);
    return keep();
  }

  function forget() {
    isOver = true;
    return drafts.remove(key);
  }

  return { text, pieces, isNews, sending, forget };
}
