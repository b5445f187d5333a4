import { useNavigation } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { sameId, showFailure } from '@/core/requests';
import { findTarget } from '@/features/messages/messageList/targets';
import { classroomOf, useFamily } from '@/kits/pupil';
import type { SystemMessage } from './api';
import { otherwise, targets } from './targets';

let opened = 0;

/**
 * Selects the child that a message is about and returns that child's classroom.
 * Returns undefined if the child is not one of this parent's.
 */
async function selectChild({ childID }: SystemMessage, isCurrent: () => boolean) {
  const family = useFamily();
  const child = family.children.find(({ bvinfo }) => sameId(bvinfo?.uid, childID));
  if (!child) return undefined;
  const entry = classroomOf(child, {});
  const isKnown = child.bvinfo?.ssk && child.bvinfo.host;
  const classroom = await (isKnown ? entry : usePrompt().loading.toOpen(entry));
  if (isCurrent()) family.selectChildByUid(child.uid);
  return classroom;
}

/** Cancels a pending `openMessage`, so that it doesn't navigate after the user has left the message list. */
export const forgetOpening = () => void opened++;

/** Opens the screen that a message refers to. After several taps, only the last one navigates. */
export async function openMessage(message: SystemMessage) {
  const thisOpening = ++opened;
  const isCurrent = () => thisOpening === opened;
  const target = findTarget(targets, message);
  try {
    const classroom = target?.isAboutChild ? await selectChild(message, isCurrent) : undefined;
    if (target?.isAboutChild && !classroom) return;
    const test = classroom && isCurrent() ? await target?.prepare?.(message, classroom) : undefined;
    if (!isCurrent()) return;
    const linkOrTip = target ? target.to(message, test) : otherwise(message);
    if (typeof linkOrTip === 'string') usePrompt().showTip(linkOrTip);
    else await useNavigation().open(linkOrTip);
  } catch (error) {
    if (isCurrent()) showFailure(error);
  }
}
