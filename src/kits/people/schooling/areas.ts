import type { ID } from '@/core/requests';
import { scrollSelect } from '@/ui/pickers/scrollSelect';

/** A user's area: the id of the most specific level chosen, and the names of all levels joined. */
export interface Area {
  areaID?: ID;
  area?: string;
}

/** Opens the area picker. Resolves with undefined if the user cancels. */
export async function pickArea(): Promise<Area | undefined> {
  const chosen = await scrollSelect.city();
  return chosen ? { areaID: chosen.id, area: chosen.names.join('') } : undefined;
}
