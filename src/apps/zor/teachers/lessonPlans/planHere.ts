import { onMounted } from 'vue';
import { link, useParams, useScreenNavigation } from '@/core/navigation';
import { newPlan, workingPlan } from './workingPlan';

/**
 * Returns the plan being edited, for the editor's sub-screens. After an app restart that plan is
 * gone, so this navigates to the editor, which offers to restore the draft.
 */
export function planHere() {
  const { id } = useParams<'id'>();
  const { replaceScreen } = useScreenNavigation();
  if (!workingPlan.value)
    onMounted(() => void replaceScreen(link('main.prepareLessons', id ? { type: 'edit', id } : {})));
  return workingPlan.value ?? newPlan();
}
