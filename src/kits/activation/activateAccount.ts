import { h } from 'vue';
import { useNavigation } from '@/core/navigation';
import { usePrompt, type Dialog } from '@/core/prompt';
import { requestPV, showFailure } from '@/core/requests';
import { declineActivation, classroomAccountOf, useUser, type ChildRecord, type ClassroomAccount } from '@/core/session';
import { returnRsa } from '@/core/text/crypto';
import ActivationOffer from './ActivationOffer.vue';

const activated = '恭喜您，孩子账号激活成功！\n';

/** Tells how the child signs in from now on, or leads to a password for it. */
function showNextStep(child: ChildRecord, classroom: ClassroomAccount) {
  const prompt = usePrompt();
  if (Number(classroom.isUpdatePwd) === 1) {
    return void prompt.alert({ body: `${activated}孩子可以在学生端登录使用智慧教学平台或Dremo了`, ok: '知道了' });
  }
  const index = useUser().children.findIndex(({ uid }) => uid === child.uid);
  prompt.open({
    body: `${activated}请孩子在学生端使用学校安全密码登录；或者帮孩子设置登录密码，孩子使用新密码登录教学平台`,
    buttons: [
      { text: '关闭' },
      { text: '设置孩子登录密码', isMain: true, action: () => void useNavigation().go('main.resetChildrenPwd', { index }) },
    ],
  });
}

async function activate(child: ChildRecord, classroom: ClassroomAccount, onActivated?: () => void) {
  const { loading } = usePrompt();
  loading.show();
  try {
    await requestPV.post('user/activeChild', {
      _host: `${classroom.host}/index.php?r=dsapi/`,
      pid: await returnRsa(useUser().info!.uid),
      ssk: classroom.ssk,
    });
    classroom.activeStatus = 1;
    useUser().saveUser();
    onActivated?.();
    showNextStep(child, classroom);
  } catch (error) {
    showFailure(error);
  } finally {
    loading.hide();
  }
}

/** Offers to activate a child's classroom account; a suspended one is not offered. Resolves with the dialog. */
export async function showActivate(child: ChildRecord, onActivated?: () => void): Promise<Dialog | undefined> {
  const classroom = await classroomAccountOf(child).catch(showFailure);
  if (!classroom || Number(classroom.status) !== 0) return undefined;
  return usePrompt().open({
    body: () => h(ActivationOffer, { child }),
    buttons: [
      { text: '暂不激活', action: () => declineActivation(classroom) },
      { text: '确定激活', isMain: true, action: () => void activate(child, classroom, onActivated) },
    ],
  });
}
