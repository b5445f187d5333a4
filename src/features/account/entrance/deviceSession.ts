import { useUser } from '@/core/session';

/** Opens an anonymous device session if there is no session yet. Call it before any request that may be sent while no user is signed in. */
export const ensureSession = () => useUser().ensureSession();
