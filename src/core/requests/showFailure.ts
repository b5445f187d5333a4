import { usePrompt } from '../prompt';
import { RequestFailure } from './types';

/** Tells the user why a call failed, where there is anything to tell. */
export function showFailure(error: unknown) {
  if (!(error instanceof RequestFailure)) throw error;
  if (error.kind !== 'silent') usePrompt().showTip(error.msg);
}
