import { reactive, ref, watch } from 'vue';
import { deviceStore } from '@/core/storage';
import { withoutSentFile, type Piece } from '@/kits/questions/answering/pieces';
import { readTaskAnswer } from './taskAnswer';

interface Draft {
  text: string;
  pieces: Piece[];
  /** What had been handed in when it was begun. */
  handedIn: string;
}

const drafts = deviceStore<Draft>('taskAnswers');

/** A task's answer while it is written: it begins with what was handed in, and stays on the device until it is handed in itself. */
export function useTaskDraft(key: string, handedIn = '') {
  const given = readTaskAnswer(handedIn);
  const text = ref(given.text);
  const pieces = reactive(given.pieces);
  let isChanged = false;
  let isOver = false;

  watch([text, pieces], () => {
    isChanged = true;
    if (!isOver) void drafts.set(key, { text: text.value, pieces: pieces.map(withoutSentFile), handedIn });
  }, { deep: true });

  void drafts.get(key).then((draft) => {
    if (!draft || isChanged || draft.handedIn !== handedIn) return;
    text.value = draft.text;
    pieces.splice(0, pieces.length, ...draft.pieces);
  });

  function forget() {
    isOver = true;
    return drafts.remove(key);
  }

  return { text, pieces, forget };
}
