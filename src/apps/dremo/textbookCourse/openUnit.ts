import { useNavigation } from '@/core/navigation';
import { useOverlays } from '@/core/overlays';
import { usePrompt } from '@/core/prompt';
import type { ID } from '@/core/requests';
import { getUnitStatus } from './api';
import { openPass, unitChallenge } from './passes';

/** Starts the unit challenge; whoever has won stars in it sees the last result first. */
export async function openUnit(tagID: ID, stars: number) {
  if (!stars) return openPass(unitChallenge(tagID));
  const status = await usePrompt().loading.during(getUnitStatus(tagID));
  const wish = await useOverlays().openSheet<'again' | 'report'>(() => import('./UnitStatusSheet.vue'), { status });
  if (wish === 'again') return openPass(unitChallenge(tagID));
  if (wish === 'report') return useNavigation().go('main.unitReport', { answerExamID: status.answerExamID });
  return undefined;
}
