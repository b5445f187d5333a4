import { useNavigation } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { getMembership } from '@/kits/pupil/courses';

const active = 1;

/** Papers are for members; others are led to the membership. */
export async function isAdmitted() {
  const { status } = await usePrompt().loading.during(getMembership());
  if (status !== active) await useNavigation().go('main.buyIntroduce365');
  return status === active;
}
