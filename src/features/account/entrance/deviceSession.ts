import { useUser } from '@/core/session';

/** Before anything is asked for while nobody may be signed in. */
export const ensureSession = () => useUser().ensureSession();
