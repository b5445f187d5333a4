import { onScopeDispose, ref } from 'vue';
import { enterSignedIn } from '@/core/start/signedIn';
import { openRedirect } from './redirect';

/** True when a link from the messaging app led here: the weekly appraisal then opens on its second tab. */
export const formWeixin = ref(false);

/** Runs whenever the signed-in part of the app is entered. */
export function enterMainShell() {
  if (!enterSignedIn()) return;
  const stop = openRedirect();
  formWeixin.value = Boolean(stop);
  if (stop) onScopeDispose(stop);
}
