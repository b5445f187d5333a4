import { reactive, watch, type Ref } from 'vue';
import { onScreenReturn } from '@/core/navigation';
import type { PagedList } from '@/ui/list/usePagedList';
import type { PlanSource } from './api';

/** Counts what the teacher saved or removed, and what was marked as a favourite. */
export const changedPlans = reactive({ own: 0, favourite: 0 });

const changesIn = (source: PlanSource) => (source === 'favourite' ? changedPlans.favourite : source === 'system' ? 0 : changedPlans.own);

type Reloaded = Pick<PagedList, 'reload'>;

/** Loads a list of plans anew when it comes in sight again and something in it has changed. */
export function keepFresh(list: Ref<Reloaded | undefined>, source: () => PlanSource) {
  const known = new WeakMap<Reloaded, number>();
  function look() {
    if (!list.value) return;
    const changes = changesIn(source());
    if ((known.get(list.value) ?? changes) !== changes) void list.value.reload();
    known.set(list.value, changes);
  }
  watch(list, look, { immediate: true });
  onScreenReturn(look);
}
