import { link, type Link } from '@/core/navigation';
import { Role, type AccountInfo } from '@/core/session';

/** Returns the first screen after sign-in: home if the account is complete, else the form for the missing data. */
export function firstPlace({
  utype,
  name,
  hasTextbook,
  schoolID,
  schoolTypeID,
  children = [],
}: Partial<AccountInfo>): Link {
  if (schoolID && hasTextbook) return link('main.home');
  const [child] = children;
  if (utype === Role.parent && !(name && child)) return link('main.accountCheckout');
  const learner = utype === Role.parent ? child! : { schoolID, schoolTypeID };
  return link(name && learner.schoolID && learner.schoolTypeID ? 'main.home' : 'main.accountCheckout2');
}
