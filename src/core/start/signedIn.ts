import { useNavigation } from '../navigation';
import { useMySocket } from '../push/mySocket';
import { markSignedIn, useUser } from '../session';

/**
 * Called when the user enters the screens that need a sign-in. Starts the push
 * connection, or redirects and returns false if no user is signed in.
 */
export function enterSignedIn() {
  if (useUser().info) {
    markSignedIn();
    useMySocket();
    return true;
  }
  // A signed-out user has opened an old URL: go to the start state.
  void useNavigation().go('init', {}, { replace: true, animate: false });
  return false;
}
