import { defineStore } from 'pinia';
import { markRaw, ref, shallowReactive, type Component } from 'vue';
import { holdBackButton } from './navigation/backButton';
import { hasNativeToast, nativeToast } from './native/system';
import { RequestFailure } from './requests/types';

interface DialogButton {
  text: string;
  /** True for the primary button, which is drawn filled. */
  isMain?: boolean;
  /** True if the action is destructive. */
  isDangerous?: boolean;
  action?: () => void;
  /** True if a tap doesn't close the dialog. */
  keepsOpen?: boolean;
}

export interface DialogOptions {
  title?: string;
  /** Plain text, or a component for more than text. */
  body?: string | Component;
  buttons: DialogButton[];
  /** True if the back key does nothing while the dialog is open. */
  blockBack?: boolean;
  /** Seconds until the dialog closes by itself; shown as a countdown. */
  countdown?: number;
  /** True if the dialog isn't about the current screen, so that it stays open when that screen closes its dialogs. */
  isUnrelated?: boolean;
  /** Called if the dialog closes without a button being tapped. */
  onDismissed?: () => void;
}

export interface Dialog extends DialogOptions {
  id: number;
  /** Dismisses the dialog without running a button's action. */
  close: () => void;
  /** Handles a tap on a button: runs its action and closes the dialog, unless the button has `keepsOpen`. */
  tap: (button: DialogButton) => void;
}

type Question = Omit<DialogOptions, 'buttons'> & Pick<DialogButton, 'isDangerous'> & { ok?: string; cancel?: string };

const tipDuration = 3000;
let lastId = 0;

/** The app's toasts, dialogs and loading overlay. `PromptHost` draws them. */
export const usePrompt = defineStore('prompt', () => {
  const tips = ref<{ id: number; text: string }[]>([]);
  const dialogs = shallowReactive<Dialog[]>([]);
  const loadingText = ref('');
  let releaseLoading = () => {};
  /** How often the loading overlay was hidden. If this changes while a request runs, the overlay is no longer that request's. */
  let hidden = 0;

  function webToast(text: string, duration = tipDuration) {
    const id = ++lastId;
    // Keep a duplicate toast's element and restart its time: several requests may fail for the same reason at once.
    const shown = tips.value.find((tip) => tip.text === text);
    if (shown) shown.id = id;
    else tips.value.push({ id, text });
    setTimeout(() => {
      tips.value = tips.value.filter((tip) => tip.id !== id);
    }, duration);
  }

  function showTip(text = '') {
    if (!text) return;
    if (hasNativeToast()) nativeToast(text);
    else webToast(text);
  }

  function open(options: DialogOptions): Dialog {
    const remove = () => {
      const index = dialogs.indexOf(dialog);
      if (index < 0) return false;
      dialogs.splice(index, 1);
      release();
      return true;
    };
    const close = () => {
      if (remove()) options.onDismissed?.();
    };
    const dialog: Dialog = {
      ...options,
      body: typeof options.body === 'object' ? markRaw(options.body) : options.body,
      id: ++lastId,
      close,
      tap: (button) => {
        if (button.keepsOpen || remove()) button.action?.();
      },
    };
    // A full-screen video would hide the dialog.
    if (document.fullscreenElement) document.exitFullscreen().catch(() => {});
    const release = holdBackButton('dialog', options.blockBack ? undefined : close);
    dialogs.push(dialog);
    return dialog;
  }

  /** Shows a confirmation dialog. Resolves with true if the user taps the main button, otherwise with false. */
  function confirm({ ok = '确定', cancel = '取消', isDangerous, ...options }: Question) {
    return new Promise<boolean>((resolve) => {
      open({
        ...options,
        onDismissed: () => resolve(false),
        buttons: [
          { text: cancel, action: () => resolve(false) },
          { text: ok, isMain: true, isDangerous, action: () => resolve(true) },
        ],
      });
    });
  }

  /** Shows a message; resolves when the user closes it. With `blockBack`, only its button can do that. */
  function alert({ ok = '确定', ...options }: Omit<DialogOptions, 'buttons' | 'onDismissed'> & { ok?: string }) {
    return new Promise<void>((resolve) => {
      open({
        ...options,
        onDismissed: options.blockBack ? undefined : resolve,
        buttons: [{ text: ok, isMain: true, action: resolve }],
      });
    });
  }

  const loading = {
    /** Shows the loading overlay. Returns a function that hides it, unless it is gone and the overlay now belongs to a later request. */
    show(text = '正在加载') {
      if (!loadingText.value) releaseLoading = holdBackButton('loading', loading.hide);
      loadingText.value = text || '正在加载';
      const before = hidden;
      return () => {
        if (hidden === before) loading.hide();
      };
    },
    hide() {
      hidden++;
      loadingText.value = '';
      releaseLoading();
    },
    /** Shows the loading overlay until `work` settles. */
    during<T>(work: Promise<T>, text?: string) {
      return work.finally(loading.show(text));
    },
    /**
     * Like `during`, for a request that only prepares what opens next. If the user presses back, it rejects at once with
     * a silent failure, so that a late reply opens nothing over what the user does next. Don't use it for requests that
     * change something, because the user must learn their outcome.
     */
    toOpen<T>(work: Promise<T>, text?: string) {
      const hide = loading.show(text);
      const releaseShown = releaseLoading;
      const givenUp = new Promise<never>((_, reject) => {
        const release = holdBackButton('loading', () => reject(new RequestFailure('silent')));
        releaseLoading = () => {
          releaseShown();
          release();
        };
      });
      return Promise.race([work, givenUp]).finally(hide);
    },
  };

  return { tips, dialogs, loadingText, showTip, webToast, open, confirm, alert, loading };
});

/** Dismisses the dialogs about the current screen. */
export const closeAllDialogs = () =>
  usePrompt()
    .dialogs.filter(({ isUnrelated }) => !isUnrelated)
    .forEach((dialog) => dialog.close());
