import { showFailure } from '@/core/requests';
import { useUser, type ChildRecord } from '@/core/session';
import { returnRsa } from '@/core/text/crypto';
import { classroomOf, loadClassroomAccount, requestPV } from '@/kits/pupil';
import { encryptPassword } from './encryptPassword';

/** Sets a child's password on the child's classroom server, or on the academy platform if there is no classroom account. */
export async function resetChildPassword(child: ChildRecord, password: string) {
  const data = { pid: await returnRsa(useUser().info!.uid!), ...(await encryptPassword(password)) };
  if (!child.bvinfo) return requestPV.post('user/resetChildPwd', { ssk: child.ssk, data });
  const reply = await (await classroomOf(child)).request.post('user/resetChildPwd', { data });
  // Reload the child's classroom account, because changing the password may have ended its session.
  void loadClassroomAccount(child).catch(showFailure);
  return reply;
}
