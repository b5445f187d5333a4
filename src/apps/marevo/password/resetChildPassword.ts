import { showFailure } from '@/core/requests';
import { useUser, type ChildRecord } from '@/core/session';
import { returnRsa } from '@/core/text/crypto';
import { classroomOf, loadClassroomAccount, requestPV } from '@/kits/pupil';
import { sendPassword } from './sendPassword';

/** Sets a child's password on the child's classroom server, or on the academy platform if there is no classroom account. */
export async function resetChildPassword(child: ChildRecord, password: string) {
  const pid = await returnRsa(useUser().info!.uid!);
  const { ssk, bvinfo } = child;
  if (!bvinfo)
    return sendPassword(password, (data) => requestPV.post('user/resetChildPwd', { ssk, data: { ...data, pid } }));
  const { request } = await classroomOf(child);
  await sendPassword(password, (data) => request.post('user/resetChildPwd', { data: { ...data, pid } }));
  // Reload the child's classroom account, because changing the password may have ended its session.
  void loadClassroomAccount(child).catch(showFailure);
}
