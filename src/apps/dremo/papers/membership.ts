import { useNavigation } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { ServiceStatus } from '@/core/session';
import { getMembership } from '@/kits/pupil/courses';

/** Resolves with true for members, who may take papers. Other users are taken to the membership screen. */
export async function isAdmitted() {
  const { status } = await usePrompt().loading.toOpen(getMembership());
  if (status !== ServiceStatus.active) await useNavigation().go('main.buyIntroduce365');
  return status === ServiceStatus.active;
}
