import { usePrompt } from '../prompt';
import { RequestFailure } from './types';

/** Returns the message to show for a failed request, or '' for a silent failure. Rethrows other errors. */
export function failureText(error: unknown) {
  if (!(error instanceof RequestFailure)) throw error;
  return error.kind === 'silent' ? '' : error.msg || '网络连接不可用，请稍后重试';
}

/** Returns a `catch` handler that rejects with `msg` instead, if it is given. A silent failure stays silent. */
export const failWith = (msg?: string) => (error: unknown) => {
  const isSilent = error instanceof RequestFailure && error.kind === 'silent';
  throw msg && !isSilent ? new RequestFailure('reply', { msg }) : error;
};

/** Shows a toast for a failed request, unless the failure is silent. Rethrows any error that is no failed request. */
export function showFailure(error: unknown) {
  const text = failureText(error);
  if (text) usePrompt().showTip(text);
}
