import { link, startAt, type Link } from '@/core/navigation';
import { useUser, type AccountInfo } from '@/core/session';
import { signInOptions } from './options';

const pupil = 1;
const senior = 3;

type Profile = Pick<AccountInfo, 'utype'> & Partial<AccountInfo>;

/** Where somebody gets after signing in: home, the profile that still lacks something, or why there is no course yet. */
export function firstPlace(info: Profile): Link {
  const { utype, schoolTypeID = 0, subSubjectID, gradeID, subjectID, area } = info;
  const { stages, place } = signInOptions.chosen;
  if (place) return place(info);
  if (utype === pupil && schoolTypeID > 0 && stages && !stages.includes(schoolTypeID)) return link('single.unComplete');
  const isComplete = utype === pupil
    ? (schoolTypeID < senior || subSubjectID) && gradeID && area
    : schoolTypeID && subjectID && area;
  return isComplete ? link('main.home') : link('single.setInfo');
}

/** The end of every sign-in but the one that the main app hands over. */
export const finishSignIn = () => startAt(firstPlace(useUser().info!));
