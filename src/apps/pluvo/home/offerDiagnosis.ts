import { useNavigation } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';

/** Welcomes a new pupil and suggests starting with a diagnosis. */
export async function offerDiagnosis() {
  const wantsIt = await usePrompt().confirm({
    body: '亲爱的同学，欢迎使用Pluvo！首次使用推荐你先进行学情诊断，制定专属你的学习计划。',
    ok: '立即诊断',
    cancel: '暂不诊断',
  });
  if (wantsIt) await useNavigation().go('main.courseDetail');
}
