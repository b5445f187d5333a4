import { useNavigation } from '../navigation';
import { useMySocket } from '../push/mySocket';
import { sessions, useUser } from '../session';

/**
 * Called when the user enters the screens that need a sign-in. Starts the push
 * connection, or redirects and returns false if no user is signed in.
 */
export function enterSignedIn() {
  if (useUser().info) {
    // Keep the current visit if the user only returns from a screen outside, such as the one that verifies a phone number.
    sessions.visit ??= Symbol('visit');
    useMySocket();
    return true;
  }
  // A signed-out user has opened an old URL: go to the start state.
  void useNavigation().go('init', {}, { replace: true, animate: false });
  return false;
}
