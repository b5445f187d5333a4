import { onMounted } from 'vue';
import { link, useParams, useWayOn } from '@/core/navigation';
import { newPlan, workingPlan } from './workingPlan';

/** The plan that a page of the editor belongs to. After a closed app there is none: the page gives way to the editor, which offers what was written. */
export function planHere() {
  const { id } = useParams<'id'>();
  const { giveWay } = useWayOn();
  if (!workingPlan.value) onMounted(() => void giveWay(link('main.prepareLessons', id ? { type: 'edit', id } : {})));
  return workingPlan.value ?? newPlan();
}
