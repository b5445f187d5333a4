import { link, type Link } from '@/core/navigation';
import { Role, type AccountInfo } from '@/core/session';

const senior = 3;

/** Home, or first the profile, while it lacks something. */
export function placeByProfile({ utype, schoolTypeID = 0, subSubjectID, gradeID, subjectID, area }: Partial<AccountInfo>): Link {
  const isComplete = utype === Role.pupil
    ? (schoolTypeID < senior || subSubjectID) && gradeID && area
    : schoolTypeID && subjectID && area;
  return isComplete ? link('main.home') : link('single.setInfo');
}
