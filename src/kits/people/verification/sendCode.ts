import { computed, reactive, ref } from 'vue';
import { useCountdown } from '@/core/countdown';
import { usePrompt } from '@/core/prompt';
import { requestSV, RequestFailure, showFailure, type Params } from '@/core/requests';
import { useUser } from '@/core/session';
import { localStorage } from '@/core/storage';
import { $verify } from '@/core/text/verify';

/** The purposes for which a verification code is sent. */
export const CodeScene = { register: 1, verify: 2, bind: 3, unbind: 4, signIn: 6 } as const;
export type CodeScene = (typeof CodeScene)[keyof typeof CodeScene];

export const accountType = (account: string) => ($verify.phone.test(account) ? 1 : 2);

export interface SendCodeOptions {
  /** Returns the phone number or e-mail address, or undefined if the form's input is invalid. */
  account: () => string | undefined;
  /** The code's purpose, or a function that determines it before each send. If the function resolves with undefined, no code is sent. */
  scene: CodeScene | (() => Promise<CodeScene | undefined>);
  /** Returns extra request parameters, such as `_host`, a child's `ssk`, the code's length `len`, or an override for `type`. */
  fields?: () => Params;
  labels?: { ready?: string; sending?: string; counting?: (seconds: number) => string; again?: string };
  /** True if the previous screen has just sent a code, so the countdown starts at once. */
  isSent?: boolean;
  /** If true, requests a new anonymous device session before sending. Don't use this while a user is signed in. */
  signsDeviceIn?: boolean;
  /**
   * If set, blocks a second code for the same phone number within 50 s, even across screens.
   * The value says whether the user is told in a dialog or a toast.
   */
  throttle?: 'dialog' | 'tip';
  /** Shows a toast once the code is sent. */
  tellsSending?: boolean;
  /** Returns true for error statuses to show in a dialog; all others are shown as toasts. */
  dialogFor?: (status?: number) => boolean;
  /** Called when the request fails. Return true if the form has handled the error itself. */
  onRefusal?: (failure: RequestFailure) => boolean;
}

const countdown = 60;
const shortestGap = 50_000;
const tooOften = '手机请求发送短信操作过于频繁，请稍后再试';

const wholeSeconds = () => Math.floor(Date.now() / 1000) * 1000;
const timeKey = (account: string) => `${account}_codeTime`;

function isTooSoon(account: string) {
  const since = wholeSeconds() - Number(localStorage.get(timeKey(account), '0'));
  // A stored time in the future means that the clock was set back, so it is ignored.
  return since >= 0 && since < shortestGap;
}

/** Sends verification codes, and counts down the seconds until the next code may be requested. */
export function useSendCode(options: SendCodeOptions) {
  const prompt = usePrompt();
  const { secondsLeft, start, stop } = useCountdown();
  const state = ref<'ready' | 'sending' | 'again'>('ready');

  const label = computed(() => {
    const { ready = '获取验证码', sending = ready, again = '重新获取', counting } = options.labels ?? {};
    if (secondsLeft.value > 0) return counting?.(secondsLeft.value) ?? `${secondsLeft.value}秒`;
    return { ready, sending, again }[state.value];
  });

  const tell = (text: string, inDialog: boolean) =>
    void (inDialog ? prompt.alert({ body: text, ok: '知道了' }) : prompt.showTip(text));

  function refused(error: unknown) {
    if (!(error instanceof RequestFailure)) throw error;
    if (options.onRefusal?.(error)) return;
    if (error.msg && options.dialogFor?.(error.status)) tell(error.msg, true);
    else showFailure(error);
  }

  async function request(account: string) {
    const scene = typeof options.scene === 'function' ? await options.scene() : options.scene;
    if (!scene) return false;
    if (options.signsDeviceIn) await useUser().deviceLogin();
    try {
      await requestSV.jsonp('user/sendCode', { account, type: accountType(account), scene, ...options.fields?.() });
      return true;
    } catch (error) {
      refused(error);
      return false;
    }
  }

  /** Requests a code. Resolves with true if it was sent. */
  async function send() {
    if (secondsLeft.value > 0) return false;
    const account = options.account();
    if (!account) return false;
    const isThrottled = options.throttle && accountType(account) === 1;
    if (isThrottled && isTooSoon(account)) {
      tell(tooOften, options.throttle === 'dialog');
      return false;
    }
    state.value = 'sending';
    const isSent = await prompt.loading.during(request(account)).catch((error) => {
      showFailure(error);
      return false;
    });
    state.value = isSent ? 'again' : 'ready';
    if (!isSent) return false;
    if (isThrottled) localStorage.set(timeKey(account), wholeSeconds());
    if (options.tellsSending) prompt.showTip(`验证码已发送至您的${accountType(account) === 1 ? '手机' : '邮箱'}`);
    start(countdown);
    return true;
  }

  /** Cancels the countdown, for when the next code goes to another account. */
  function reset() {
    stop();
    state.value = 'ready';
  }

  if (options.isSent) {
    state.value = 'again';
    start(countdown);
  }

  return reactive({ label, secondsLeft, send, reset });
}

export type SendCode = ReturnType<typeof useSendCode>;
