import { link, type Link } from '@/core/navigation';
import { Role, SchoolStage, type AccountInfo } from '@/core/session';
import { placeByProfile } from '@/features/account/firstProfile/place';

/** Returns the first screen after sign-in. Pupils below senior high school are told that there is no course for them yet. */
export const firstPlace = (account: Partial<AccountInfo>): Link =>
  account.utype === Role.pupil && account.schoolTypeID && account.schoolTypeID < SchoolStage.senior
    ? link('single.unComplete')
    : placeByProfile(account);

export const afterRegistration = (): Link => link('single.regS');
