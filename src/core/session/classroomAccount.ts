import { ref } from 'vue';
import { requestP } from '../requests';
import type { ChildRecord, ClassroomAccount } from './records';
import { trustHost } from './sessions';
import { useUser } from './user';

/** Asks for a child's classroom account and keeps it with that child; absent when the child has none. */
export async function loadClassroomAccount(child: ChildRecord): Promise<ClassroomAccount | undefined> {
  const { data } = await requestP.jsonp<ClassroomAccount | undefined>('user/GetBvUserInfoBySSK', { ssk: child.ssk });
  child.bvInfoLoaded = true;
  if (data?.uid) {
    child.bvinfo = Number(data.isNeedActive) === 0 ? { ...data, activeStatus: 1 } : data;
    trustHost(data.host);
  }
  useUser().saveUser();
  return child.bvinfo;
}

/** Children whose activation the parent has put off, until the app starts again. */
const declined = ref(new Set<string>());

export const declineActivation = (account: ClassroomAccount) => void declined.value.add(String(account.uid));

export const needActivate = ({ bvinfo }: ChildRecord) =>
  Boolean(bvinfo) && Number(bvinfo!.activeStatus) === 0 && !declined.value.has(String(bvinfo!.uid));
