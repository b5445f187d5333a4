import { useUser } from '@/core/session';

let opening: Promise<unknown> | undefined;

/** Opens this device's session. The form can be filled in meanwhile: what needs the session waits for it. */
export function openDeviceSession() {
  opening ??= useUser().deviceLogin().finally(() => {
    opening = undefined;
  });
  return opening;
}

/** The platforms answer nobody who comes without a session, not even to sign in. */
export async function ensureSession() {
  if (opening || !useUser().user.ssk) await openDeviceSession();
}
