import { effectScope, onScopeDispose, ref, watch, type Ref } from 'vue';
import { isRunning, runExclusively, whenFree } from '@/core/exclusive';
import { useCover, useIsOnTop } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import type { UnconfirmedSend } from '@/core/sendOnceCheckingList';
import { watchSignOut } from '@/core/session';
import { currentAccountID, deviceStore } from '@/core/storage';
import { lockWhileRunning } from '../inputs/entryForm';

const drafts = deviceStore<unknown>('drafts');

interface Options<Draft> {
  /** Returns the current content, or undefined if there is nothing to save. */
  content: () => Draft | undefined;
  /** Puts the draft back into the form. Nothing is saved until this has ended, so it may ask the user first. */
  restore: (draft: Draft) => unknown;
  /** Text of the dialog that asks before an earlier draft is restored. Without it, the draft is restored automatically. */
  question?: string | ((draft: Draft) => string | undefined);
  /**
   * True if the form changes something that the platform already has. If it is opened while an earlier change is still being sent,
   * it then shows that change at once instead of waiting, because saving the old content would undo the change.
   */
  isEdit?: boolean;
  /**
   * Called if an earlier visit's content has been sent while this form was open. Use it to close the form, as if the user had
   * stayed. Otherwise an edited form shows values from before the change, and saving them would undo part of it.
   */
  onSent?: () => unknown;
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
 * Call `offer` once the form is ready: it restores an earlier draft and starts saving. Send the content
 * with `send`, and call `forget` if the user discards it.
 */
export function useDraft<Draft>(name: string, { content, restore, question, isEdit, onSent }: Options<Draft>) {
  const account = currentAccountID();
  const stillSignedIn = watchSignOut();
  const own = drafts.of(account);
  const key = `draft ${account}/${name}`;
  const isOpen = ref(false);
  /** Stored with the content, so that a retry after a lost reply creates no duplicate, even after a restart. */
  const attempt = ref<UnconfirmedSend>({});
  const current = () => ({ written: content(), attempt: attempt.value });
  /** What the form held when the user left it; undefined before. */
  let left: ReturnType<typeof current> | undefined;
  lockWhileRunning(key);

  // If the user leaves while the content is being sent, go on saving until then, because `attempt` still changes.
  // Don't call `content` again, because it may read what other screens change, such as the chosen chapter.
  const saving = effectScope(true);
  saving.run(() =>
    watch(
      () => isOpen.value && (left ?? current()),
      (now) => {
        // Store nothing after a sign-out, because that resets what `content` reads from elsewhere, such as the chosen textbook.
        if (!now || currentAccountID() !== account) return;
        void (now.written === undefined ? own.remove(name) : own.set(name, now));
      },
      { deep: true },
    ),
  );
  onScopeDispose(() => {
    left = current();
    void whenFree(key).then(() => saving.stop());
  });

  /** True if the user has left the form, or is about to, because the session is lost. */
  const isGone = () => left !== undefined || currentAccountID() !== account;

  const isWaiting = ref(false);
  const isOnTop = useIsOnTop();
  const whileCovered = useCover();
  // Hide the loading indicator if the user opens another screen, for example from a notification.
  watch(
    () => isWaiting.value && isOnTop(),
    (isShown, _before, onCleanup) => {
      if (isShown) onCleanup(usePrompt().loading.show('提交中'));
    },
  );

  /** If an earlier visit is still sending this form, waits for that first, so that the content isn't sent twice. */
  async function offer() {
    const earlierSend = whenFree(key);
    if (isRunning(key) && !isEdit) {
      isWaiting.value = true;
      await earlierSend;
      isWaiting.value = false;
      // Don't ask the question below over another screen.
      await whileCovered();
    }
    const earlier = (await own.get(name)) as { written: Draft; attempt: UnconfirmedSend } | undefined;
    if (isGone()) return;
    if (earlier && content() === undefined) {
      const asked = typeof question === 'function' ? question(earlier.written) : question;
      // An edit that is still being sent is restored without asking.
      if (isRunning(key) || !asked || (await isWanted(asked))) {
        attempt.value = earlier.attempt;
        await restore(earlier.written);
      }
    }
    const isSent = await earlierSend;
    if (isGone()) return;
    if (isSent) onSent?.();
    // If the form is closing, don't save the sent content as a draft again.
    isOpen.value = !isSent || content() === undefined;
  }

  async function forget() {
    isOpen.value = false;
    attempt.value = {};
    await own.remove(name);
    // If the form stays open and is now empty, resume saving for the next text.
    isOpen.value = !left && content() === undefined;
  }

  /**
   * Runs `action`, which sends the content and may upload files first, and then deletes the draft, unless
   * `action` fails or resolves with false. Meanwhile the form is locked, also if the user leaves and opens it again.
   * If `action` uses `sendOnceCheckingList`, it must pass on the `attempt`.
   * If the user signs out meanwhile, the promise never settles.
   */
  const send = <Result>(action: (attempt: UnconfirmedSend) => Promise<Result>) =>
    runExclusively(key, async () => {
      const result = await action(attempt.value);
      if (result !== false) await forget();
      await stillSignedIn();
      return result;
    });

  return { offer, send, forget, isSending: () => isRunning(key) };
}

/** Serialises a value for comparison, ignoring spaces around strings. */
const written = (value: unknown) =>
  JSON.stringify(value, (_, part: unknown) => (typeof part === 'string' ? part.trim() : part));
const isSame = (one: unknown, other: unknown) => written(one) === written(other);

/**
 * Like `useDraft`, for a single ref such as a text. `stored` returns the version that is saved on the platform.
 * The draft is restored without asking, unless the platform's version has changed since the draft was written.
 */
export function useTextDraft<Text = string>(
  name: string,
  text: Ref<Text>,
  stored = () => '' as Text,
  options: Pick<Options<Text>, 'isEdit' | 'onSent'> = {},
) {
  return useDraft<{ text: Text; over: Text }>(name, {
    content: () => (isSame(text.value, stored()) ? undefined : { text: text.value, over: stored() }),
    restore(earlier) {
      text.value = earlier.text;
    },
    question: ({ text: earlier, over }) =>
      [over, earlier].some((known) => isSame(known, stored())) ? undefined : '这段内容刚刚有了修改，是否继续上次写的？',
    ...options,
  });
}
