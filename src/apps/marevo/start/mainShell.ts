import { onScopeDispose, ref } from 'vue';
import { useNavigation } from '@/core/navigation';
import { useMySocket } from '@/core/push/mySocket';
import { useUser } from '@/core/session';
import { openRedirect } from './redirect';

/** True when a link from the messaging app led here: the weekly appraisal then opens on its second tab. */
export const formWeixin = ref(false);

/** Runs whenever the signed-in part of the app is entered. */
export function enterMainShell() {
  // An old address, opened by somebody who has signed out.
  if (!useUser().info) return void useNavigation().go('init', {}, { replace: true, animate: false });
  useMySocket();
  const stop = openRedirect();
  formWeixin.value = Boolean(stop);
  if (stop) onScopeDispose(stop);
}
