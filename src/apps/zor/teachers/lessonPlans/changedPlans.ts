import { reactive, watch, type Ref } from 'vue';
import { onScreenReturn } from '@/core/navigation';
import type { PagedList } from '@/ui/list/usePagedList';
import type { PlanSource } from './api';

/** Change counters: `own` rises when a plan is saved or deleted, `favourite` when a favourite is toggled. */
export const changedPlans = reactive({ own: 0, favourite: 0 });

/** Counts the changes that can affect a list. The favourites may include plans of the teacher's own. */
const changesIn = (source: PlanSource) =>
  source === 'system' ? 0 : changedPlans.own + (source === 'favourite' ? changedPlans.favourite : 0);

type Reloaded = Pick<PagedList, 'reload'>;

/** Reloads a list of plans when it is shown again, if its plans have changed meanwhile. */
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
