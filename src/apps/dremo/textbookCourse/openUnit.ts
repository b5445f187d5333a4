import { useNavigation, type GoOptions } from '@/core/navigation';
import { useOverlays } from '@/core/overlays';
import { usePrompt } from '@/core/prompt';
import { RequestFailure, type ID } from '@/core/requests';
import { getUnitStatus, type PassRequest } from './api';
import { openPass, unitChallenge } from './passes';

/** Returns the unit challenge's best result, or undefined if the server rejects the request, as it may before the first attempt. */
const statusOf = (tagID: ID) => getUnitStatus(tagID).catch((error) => {
  if (error instanceof RequestFailure && error.kind === 'reply') return undefined;
  throw error;
});

/**
 * Starts the unit challenge. After an earlier attempt, first offers that attempt's
 * report too, because answers there may still need scoring.
 */
export async function openUnit(tagID: ID, how?: GoOptions) {
  const status = await usePrompt().loading.during(statusOf(tagID));
  if (!status?.answerExamID) return openPass(unitChallenge(tagID), how);
  const wish = await useOverlays().openSheet(() => import('./UnitStatusSheet.vue'), { status });
  if (wish === 'again') return openPass(unitChallenge(tagID), how);
  if (wish === 'report') return useNavigation().go('main.unitReport', { answerExamID: status.answerExamID }, how);
  return undefined;
}

/** Opens the next pass, or the unit challenge if `difficulty` is 0. */
export const openNext = (request: PassRequest, how: GoOptions) => (request.difficulty ? openPass(request, how) : openUnit(request.tagID, how));
