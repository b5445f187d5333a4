import { usePrompt } from '../prompt';
import { RequestFailure } from './types';

/** Why a call failed, for the user; nothing when the user has been told. Other errors are passed on. */
export function failureText(error: unknown) {
  if (!(error instanceof RequestFailure)) throw error;
  return error.kind === 'silent' ? '' : error.msg || '网络连接不可用，请稍后重试';
}

/** Tells the user why a call failed, where there is anything to tell. */
export function showFailure(error: unknown) {
  const text = failureText(error);
  if (text) usePrompt().showTip(text);
}
