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
  const classroom = await classroomOf(child);
  await sendPassword(password, (data) =>
    classroom.request.post('user/resetChildPwd', { data: { ...data, pid } }),
  ).finally(() => {
    // The new password may have ended the child's session, even if the reply was lost. Forget that session, also in storage,
    // because the next request with it would sign the parent out.
    classroom.account.ssk = undefined;
    useUser().saveUser();
  });
  void loadClassroomAccount(child).catch(showFailure);
}
