import { startAt, type Link } from '@/core/navigation';
import { useUser } from '@/core/session';
import { signInOptions } from './options';

/** Returns the first screen for the user who has just signed in. */
export const firstPlace = (): Link => signInOptions.chosen.place(useUser().info!);

/** Navigates to the first screen. Ends every sign-in except a hand-off from the main app. */
export const finishSignIn = () => startAt(firstPlace());
