import { onMounted } from 'vue';
import { link, useParams, useWayOn } from '@/core/navigation';
import { newPlan, workingPlan } from './workingPlan';

/**
 * Returns the plan being edited, for the editor's sub-screens. After an app restart that plan is
 * gone, so this navigates to the editor, which offers to restore the draft.
 */
export function planHere() {
  const { id } = useParams<'id'>();
  const { giveWay } = useWayOn();
  if (!workingPlan.value) onMounted(() => void giveWay(link('main.prepareLessons', id ? { type: 'edit', id } : {})));
  return workingPlan.value ?? newPlan();
}
