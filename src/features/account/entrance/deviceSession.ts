import { useUser } from '@/core/session';

/** Opens a device session if there is none. Call it before any request that may be sent while no user is signed in. */
export const ensureSession = () => useUser().ensureSession();
