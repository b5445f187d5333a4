import { h, ref } from 'vue';
import { useNavigation } from '@/core/navigation';
import { usePrompt, type Dialog } from '@/core/prompt';
import { showFailure } from '@/core/requests';
import { useUser, type ChildRecord } from '@/core/session';
import { returnRsa } from '@/core/text/crypto';
import { classroomOf, type Classroom } from '@/kits/pupil';
import ActivationOffer from './ActivationOffer.vue';

const activated = '恭喜您，孩子账号激活成功！\n';

/** Classroom uids of the children whose activation the parent has declined. Reset when the app restarts. */
const declined = ref(new Set<string>());

export const needActivate = ({ bvinfo }: ChildRecord) =>
  bvinfo?.activeStatus === 0 && !declined.value.has(String(bvinfo.uid));

/** Explains how the child signs in from now on, and offers to set a password if the child has none. */
function showNextStep({ pupil, account }: Classroom) {
  const prompt = usePrompt();
  if (account.isUpdatePwd === 1) {
    return void prompt.alert({ body: `${activated}孩子可以在学生端登录使用智慧教学平台或Dremo了`, ok: '知道了' });
  }
  prompt.open({
    body: `${activated}请孩子在学生端使用学校安全密码登录；或者帮孩子设置登录密码，孩子使用新密码登录教学平台`,
    buttons: [
      { text: '关闭' },
      {
        text: '设置孩子登录密码',
        isMain: true,
        action: () => void useNavigation().go('main.resetChildrenPwd', { uid: pupil }),
      },
    ],
  });
}

async function activate(classroom: Classroom, onActivated?: () => void) {
  const hideLoading = usePrompt().loading.show();
  try {
    await classroom.request.post('user/activeChild', { pid: await returnRsa(useUser().info!.uid!) });
    classroom.account.activeStatus = 1;
    useUser().saveUser();
    onActivated?.();
    showNextStep(classroom);
  } catch (error) {
    showFailure(error);
  } finally {
    hideLoading();
  }
}

/** Offers to activate a child's classroom account, unless it is suspended. Resolves with the dialog. */
export async function showActivate(child: ChildRecord, onActivated?: () => void): Promise<Dialog | undefined> {
  const classroom = await classroomOf(child).catch(showFailure);
  if (!classroom || classroom.account.status !== 0) return undefined;
  return usePrompt().open({
    body: () => h(ActivationOffer, { child }),
    buttons: [
      { text: '暂不激活', action: () => void declined.value.add(String(classroom.uid)) },
      { text: '确定激活', isMain: true, action: () => void activate(classroom, onActivated) },
    ],
  });
}
