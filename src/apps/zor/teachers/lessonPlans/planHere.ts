import { onMounted } from 'vue';
import { link, useParams, useWayOn } from '@/core/navigation';
import { newPlan, workingPlan } from './workingPlan';

/**
 * Returns the plan that a sub-screen of the editor works on. After an app restart there is
 * none, so the screen is replaced by the editor, which offers the draft.
 */
export function planHere() {
  const { id } = useParams<'id'>();
  const { giveWay } = useWayOn();
  if (!workingPlan.value) onMounted(() => void giveWay(link('main.prepareLessons', id ? { type: 'edit', id } : {})));
  return workingPlan.value ?? newPlan();
}
