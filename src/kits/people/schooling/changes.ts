import { usePrompt } from '@/core/prompt';
import { dataOf, maybeId, maybeNumber, maybeText, requestSV, shape } from '@/core/requests';
import { scrollSelect } from '@/ui/pickers/scrollSelect';
import { pickArea, type Area } from './areas';
import { pickGrade, schoolTypeOf, type Grade } from './grades';

export const areaReply = shape({ area: maybeText, areaID: maybeId });

/**
 * Lets the user pick an area and saves it on the platform. Resolves with the fields to store in the account, or
 * undefined if the user cancels. Pass `ssk` to change another account, such as a child's.
 */
export async function changeArea(ssk?: string): Promise<Area | undefined> {
  const picked = await pickArea();
  if (!picked) return undefined;
  const reply = await usePrompt().loading.during(requestSV.jsonp('user/setArea', { areaID: picked.areaID, ssk }));
  const { area = picked.area, areaID = picked.areaID } = dataOf(areaReply, reply);
  return { area, areaID };
}

export const gradeReply = shape({ schoolTypeID: maybeNumber, subSubject: maybeText });

export async function changeGrade(
  ssk?: string,
  present?: Grade,
  stages?: number[],
): Promise<(Grade & { schoolTypeID: number }) | undefined> {
  const picked = await pickGrade(present, stages);
  if (!picked) return undefined;
  const { gradeID, subSubjectID } = picked;
  const reply = await usePrompt().loading.during(requestSV.jsonp('user/setGrade', { gradeID, subSubjectID, ssk }));
  const { schoolTypeID = schoolTypeOf(gradeID), subSubject = picked.subSubject } = dataOf(gradeReply, reply);
  return { ...picked, schoolTypeID, subSubject };
}

/** Lets a teacher pick a school stage and subject, and saves them. */
export async function changeSubject() {
  const picked = await scrollSelect.subject();
  if (!picked) return undefined;
  const [schoolTypeID, subjectID] = [Number(picked.schoolTypeID), Number(picked.subjectID)];
  await usePrompt().loading.during(requestSV.jsonp('user/setTeacherSubject', { schoolTypeID, subjectID }));
  return { schoolTypeID, subjectID, schoolTypeName: picked.names[0], subjectName: picked.names[1] };
}
