import { link, type Link } from '@/core/navigation';
import { Role, SchoolStage, type AccountInfo } from '@/core/session';

/** Returns a link to the home screen, or to the profile form if the profile is incomplete. */
export function placeByProfile({
  utype,
  schoolTypeID = 0,
  subSubjectID,
  gradeID,
  subjectID,
  area,
}: Partial<AccountInfo>): Link {
  const isComplete =
    utype === Role.pupil
      ? (schoolTypeID < SchoolStage.senior || subSubjectID) && gradeID && area
      : schoolTypeID && subjectID && area;
  return isComplete ? link('main.home') : link('single.setInfo');
}
