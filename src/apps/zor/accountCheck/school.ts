import { dataOf, requestP, type ID } from '@/core/requests';
import { useOverlays } from '@/core/overlays';
import { pickArea } from '@/kits/people/schooling/areas';
import { schoolList } from '@/kits/people/schooling/schools';

const _host = 'T_HOST';

/** Lets the user pick an area and then a school. Resolves with undefined if the user cancels. */
export async function chooseSchool(stage = 1) {
  const picked = await pickArea();
  if (!picked) return undefined;
  const load = async (schooltype?: number) =>
    dataOf(schoolList, await requestP.jsonp('system/getSchoolList', { _host, area: picked.areaID, schooltype })).school;
  return useOverlays().open(() => import('./SchoolPage.vue'), { areaName: picked.area, load, stage });
}

export interface Completion {
  name?: string;
  schoolID: ID;
  schoolTypeID: number;
  /** The child whose school is being set, if the user is a parent. */
  childUID?: ID;
}

/** First grade of each school stage, used as the pupil's initial grade. */
const firstGrades: Record<number, number> = { 1: 1, 2: 7, 3: 10 };

export const completeAccount = ({ childUID = '', ...known }: Completion) =>
  requestP.post('user/Perfect', { _host, data: { ...known, gradeID: firstGrades[known.schoolTypeID], childUID } });
