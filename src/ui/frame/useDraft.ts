import { reactive, ref, watch, type Ref } from 'vue';
import { usePrompt } from '@/core/prompt';
import type { Unanswered } from '@/core/sendListed';
import { currentAccount, deviceStore } from '@/core/storage';

const drafts = deviceStore<unknown>('unsentTexts');

interface Options<Draft> {
  /** What is written so far; nothing where nothing would be lost. */
  content: () => Draft | undefined;
  restore: (draft: Draft) => void;
  /** Asked before an earlier draft is taken up. Without it that happens by itself. */
  question?: string | ((draft: Draft) => string | undefined);
}

/** Someone who turns away from the question has not said that it may go. */
const isWanted = (question: string) => new Promise<boolean>((resolve) => {
  usePrompt().open({
    body: question,
    dismissed: () => resolve(true),
    buttons: [{ text: '重新填写', isDangerous: true, action: () => resolve(false) }, { text: '继续', isMain: true, action: () => resolve(true) }],
  });
});

/**
 * Keeps on the device what somebody is writing, until `forget` tells that it is sent or
 * given up: phones end a page whenever they need its memory. `offer` begins it with what an
 * earlier visit left, once the form is ready for that.
 */
export function useDraft<Draft>(name: string, { content, restore, question }: Options<Draft>) {
  const own = drafts.of(currentAccount());
  const isOpen = ref(false);

  watch(() => isOpen.value && { written: content() }, (now) => {
    if (now) void (now.written === undefined ? own.remove(name) : own.set(name, now.written));
  }, { deep: true });

  async function offer() {
    const earlier = await own.get(name) as Draft | undefined;
    if (earlier !== undefined && content() === undefined) {
      const asked = typeof question === 'function' ? question(earlier) : question;
      if (!asked || await isWanted(asked)) restore(earlier);
    }
    isOpen.value = true;
  }

  async function forget() {
    isOpen.value = false;
    await own.remove(name);
    // Where the form stays, and is empty by now, another text may follow.
    isOpen.value = content() === undefined;
  }

  return { offer, forget };
}

/** Blanks around a text are nothing written. */
const written = (value: unknown) => JSON.stringify(value, (_, part: unknown) => (typeof part === 'string' ? part.trim() : part));
const isSame = (one: unknown, other: unknown) => written(one) === written(other);

/**
 * The same for a single text, which is simply there again, or for another value. `stored` is
 * what the platform has: where that was changed elsewhere meanwhile, the person decides.
 * `attempt` is for `sendListed`.
 */
export function useTextDraft<Text = string>(name: string, text: Ref<Text>, stored = () => '' as Text) {
  const attempt = reactive<Unanswered>({});
  const draft = useDraft<{ text: Text; over: Text; attempt?: Unanswered }>(name, {
    content: () => (isSame(text.value, stored()) ? undefined : { text: text.value, over: stored(), attempt }),
    restore(earlier) {
      text.value = earlier.text;
      Object.assign(attempt, earlier.attempt);
    },
    question: ({ text: earlier, over }) => ([over, earlier].some((known) => isSame(known, stored())) ? undefined : '这段内容刚刚有了修改，是否继续上次写的？'),
  });
  return { ...draft, attempt };
}
