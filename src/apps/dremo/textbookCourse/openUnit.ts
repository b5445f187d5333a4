import { useNavigation, type GoOptions } from '@/core/navigation';
import { useOverlays } from '@/core/overlays';
import { usePrompt } from '@/core/prompt';
import { RequestFailure, type ID } from '@/core/requests';
import { getUnitStatus, type PassRequest } from './api';
import { openPass, unitChallenge } from './passes';

/**
 * Loads the pupil's best result in a chapter's final test (the "unit challenge"). Returns
 * undefined if the server rejects the request, as it may before the first attempt.
 */
const statusOf = (tagID: ID) =>
  getUnitStatus(tagID).catch((error) => {
    if (error instanceof RequestFailure && error.kind === 'reply') return undefined;
    throw error;
  });

/**
 * Starts a chapter's unit challenge. If the pupil has taken it before, first asks whether to retake
 * it or to open the earlier report, where answers may still need self-scoring.
 */
export async function openUnit(tagID: ID, how?: GoOptions) {
  const status = await usePrompt().loading.toOpen(statusOf(tagID));
  if (!status?.answerExamID) return openPass(unitChallenge(tagID), how);
  const wish = await useOverlays().openSheet(() => import('./UnitStatusSheet.vue'), { status });
  if (wish === 'again') return openPass(unitChallenge(tagID), how);
  if (wish === 'report') return useNavigation().go('main.unitReport', { answerExamID: status.answerExamID }, how);
  return undefined;
}

/** Opens the exercises on a knowledge point, or the chapter's unit challenge if `difficulty` is 0. */
export const openNext = (request: PassRequest, how: GoOptions) =>
  request.difficulty ? openPass(request, how) : openUnit(request.tagID, how);
