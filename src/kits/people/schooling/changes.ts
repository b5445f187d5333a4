import { usePrompt } from '@/core/prompt';
import { dataOf, maybeId, maybeText, requestSV, shape } from '@/core/requests';
import { pickArea, type Area } from './areas';
import { pickGrade, type Grade } from './grades';

const areaReply = shape({ area: maybeText, areaID: maybeId });

/**
 * For rows of a profile that are saved as soon as something is picked. `ssk` names
 * somebody else's account. Each resolves with what is to be kept in the record.
 */
export async function changeArea(ssk?: string): Promise<Area | undefined> {
  const picked = await pickArea();
  if (!picked) return undefined;
  const reply = await usePrompt().loading.during(requestSV.jsonp('user/setArea', { areaID: picked.areaID, ssk }));
  const { area = picked.area, areaID = picked.areaID } = dataOf(areaReply, reply);
  return { area, areaID };
}

export async function changeGrade(ssk?: string, present?: Grade): Promise<Grade | undefined> {
  const picked = await pickGrade(present);
  if (!picked) return undefined;
  const { gradeID, subSubjectID } = picked;
  await usePrompt().loading.during(requestSV.jsonp('user/setGrade', { gradeID, subSubjectID, ssk }));
  return picked;
}
