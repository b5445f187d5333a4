import { onScopeDispose } from 'vue';
import { enterSignedIn } from '@/core/start/signedIn';
import { formWeixin } from '@/features/messages/appraisals/formWeixin';
import { openRedirect } from './redirect';

/** Runs whenever the signed-in part of the app is entered. */
export function enterMainShell() {
  if (!enterSignedIn()) return;
  const stop = openRedirect();
  formWeixin.value = Boolean(stop);
  if (stop) onScopeDispose(stop);
}
