import { shallowReactive } from 'vue';
import { sameId } from '@/core/requests';
import type { TeachingResource } from './api';

type Named = Pick<TeachingResource, 'id' | 'type'>;

/** Compares id and type, because ids are unique only within a kind of resource. */
export const isSameResource = (one: Named, other: Named) => sameId(one.id, other.id) && sameId(one.type, other.type);

/** Creates a picker's selection, which keeps the resources in the order in which they were ticked. */
export function selectionOf<Resource extends Named>(first: Resource[] = []) {
  const items = shallowReactive([...first]);
  const indexOf = (resource: Named) => items.findIndex((one) => isSameResource(one, resource));
  return {
    items,
    has: (resource: Named) => indexOf(resource) >= 0,
    toggle(resource: Resource) {
      const index = indexOf(resource);
      if (index < 0) items.push(resource);
      else items.splice(index, 1);
    },
  };
}
export type Selection = ReturnType<typeof selectionOf<TeachingResource>>;
