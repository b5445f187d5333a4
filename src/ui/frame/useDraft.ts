import { reactive, ref, watch, type Ref } from 'vue';
import { usePrompt } from '@/core/prompt';
import type { UnconfirmedSend } from '@/core/sendOnceCheckingList';
import { currentAccountID, deviceStore } from '@/core/storage';

const drafts = deviceStore<unknown>('unsentTexts');

interface Options<Draft> {
  /** Returns the current content, or undefined if there is nothing to save. */
  content: () => Draft | undefined;
  restore: (draft: Draft) => void;
  /** Text of the dialog that asks before an earlier draft is restored. Without it, the draft is restored automatically. */
  question?: string | ((draft: Draft) => string | undefined);
}

/** Asks whether to restore the draft. Dismissing the dialog counts as yes, so that no draft is lost by accident. */
const isWanted = (question: string) =>
  new Promise<boolean>((resolve) => {
    usePrompt().open({
      body: question,
      onDismissed: () => resolve(true),
      buttons: [
        { text: '重新填写', isDangerous: true, action: () => resolve(false) },
        { text: '继续', isMain: true, action: () => resolve(true) },
      ],
    });
  });

/**
 * Saves a form's content as a draft on the device, because phones may kill the page at any time to free memory.
 * Call `offer` once the form is ready: it restores an earlier draft and starts
 * saving. Call `forget` once the content is sent or discarded.
 */
export function useDraft<Draft>(name: string, { content, restore, question }: Options<Draft>) {
  const own = drafts.of(currentAccountID());
  const isOpen = ref(false);
  let saved: string | undefined;

  watch(
    () => isOpen.value && { written: content() },
    (now) => {
      if (!now) return;
      saved = JSON.stringify(now.written);
      void (now.written === undefined ? own.remove(name) : own.set(name, now.written));
    },
    { deep: true },
  );

  async function offer() {
    const earlier = (await own.get(name)) as Draft | undefined;
    if (earlier !== undefined && content() === undefined) {
      const asked = typeof question === 'function' ? question(earlier) : question;
      if (!asked || (await isWanted(asked))) restore(earlier);
    }
    isOpen.value = true;
  }

  async function forget() {
    const wasOpen = isOpen.value;
    isOpen.value = false;
    // If the user has left this form while it was sent, a later visit may have saved another text.
    if (!wasOpen || JSON.stringify(await own.get(name)) === saved) await own.remove(name);
    // If the form stays open and is now empty, resume saving for the next text.
    isOpen.value = content() === undefined;
  }

  return { offer, forget };
}

/** Serialises a value for comparison, ignoring spaces around strings. */
const written = (value: unknown) =>
  JSON.stringify(value, (_, part: unknown) => (typeof part === 'string' ? part.trim() : part));
const isSame = (one: unknown, other: unknown) => written(one) === written(other);

/**
 * Like `useDraft`, for a single ref such as a text. `stored` returns the version that is saved on the platform.
 * The draft is restored without asking, unless the platform's version has changed since the draft was written.
 * Pass the returned `attempt` to `sendOnceCheckingList`.
 */
export function useTextDraft<Text = string>(name: string, text: Ref<Text>, stored = () => '' as Text) {
  const attempt = reactive<UnconfirmedSend>({});
  const draft = useDraft<{ text: Text; over: Text; attempt?: UnconfirmedSend }>(name, {
    content: () => (isSame(text.value, stored()) ? undefined : { text: text.value, over: stored(), attempt }),
    restore(earlier) {
      text.value = earlier.text;
      Object.assign(attempt, earlier.attempt);
    },
    question: ({ text: earlier, over }) =>
      [over, earlier].some((known) => isSame(known, stored())) ? undefined : '这段内容刚刚有了修改，是否继续上次写的？',
  });
  return { ...draft, attempt };
}
