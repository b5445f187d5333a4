import { useNavigation } from '../navigation';
import { useMySocket } from '../push/mySocket';
import { useUser } from '../session';

/** Runs whenever the signed-in part of an app is entered; false when nobody is signed in. */
export function enterSignedIn() {
  if (useUser().info) {
    useMySocket();
    return true;
  }
  // An old address, opened by somebody who has signed out.
  void useNavigation().go('init', {}, { replace: true, animate: false });
  return false;
}
