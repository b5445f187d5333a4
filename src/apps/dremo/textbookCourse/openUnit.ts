import { useNavigation, type GoOptions } from '@/core/navigation';
import { useOverlays } from '@/core/overlays';
import { usePrompt } from '@/core/prompt';
import { RequestFailure, type ID } from '@/core/requests';
import { getUnitStatus, type PassRequest } from './api';
import { openPass, unitChallenge } from './passes';

/** How the unit challenge went so far; the platform may refuse to tell before there is a first attempt. */
const statusOf = (tagID: ID) => getUnitStatus(tagID).catch((error) => {
  if (error instanceof RequestFailure && error.kind === 'reply') return undefined;
  throw error;
});

/** Starts the unit challenge. Who has handed one in is led to its report as well, where answers may wait for their scores. */
export async function openUnit(tagID: ID, how?: GoOptions) {
  const status = await usePrompt().loading.during(statusOf(tagID));
  if (!status?.answerExamID) return openPass(unitChallenge(tagID), how);
  const wish = await useOverlays().openSheet(() => import('./UnitStatusSheet.vue'), { status });
  if (wish === 'again') return openPass(unitChallenge(tagID), how);
  if (wish === 'report') return useNavigation().go('main.unitReport', { answerExamID: status.answerExamID }, how);
  return undefined;
}

/** What follows a pass may be the unit challenge. */
export const openNext = (request: PassRequest, how: GoOptions) => (request.difficulty ? openPass(request, how) : openUnit(request.tagID, how));
