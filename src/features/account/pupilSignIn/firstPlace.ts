import { resetTo, type Link } from '@/core/navigation';
import { useUser } from '@/core/session';
import { signInOptions } from './options';

/** Returns the first screen for the user who has just signed in. */
export const firstPlace = (): Link => signInOptions.chosen.place(useUser().info!);

/** Opens the first screen after a sign-in. Not used when the main app opens this app at a specific screen. */
export const finishSignIn = () => resetTo(firstPlace());
