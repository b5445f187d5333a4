import { startAt, type Link } from '@/core/navigation';
import { useUser } from '@/core/session';
import { signInOptions } from './options';

/** Where who has just signed in begins. */
export const firstPlace = (): Link => signInOptions.chosen.place(useUser().info!);

/** The end of every sign-in but the one that the main app hands over. */
export const finishSignIn = () => startAt(firstPlace());
