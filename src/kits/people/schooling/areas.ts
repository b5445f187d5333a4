import type { ID } from '@/core/requests';
import { scrollSelect } from '@/ui/pickers/scrollSelect';

/** Where somebody lives: the deepest place chosen, and all its names in one text. */
export interface Area {
  areaID?: ID;
  area?: string;
}

/** Asks for an area; resolves with nothing when the user turns away. */
export async function pickArea(options?: { takesProvinces?: boolean }): Promise<Area | undefined> {
  const chosen = await scrollSelect.city(undefined, options);
  return chosen ? { areaID: chosen.id, area: chosen.names.join('') } : undefined;
}
