import { useOverlays } from '@/core/overlays';
import type { Option } from './chooseOption';

/** Asks for any number of some options; resolves with those chosen, in their order, or with nothing when the user turns away. */
export async function chooseSeveral<Choice extends Option>(title: string, options: Choice[], chosen: Option['id'][] = []) {
  const ticked = await useOverlays().openSheet(() => import('./TickSheet.vue'), { title, options, chosen });
  return ticked && options.filter(({ id }) => ticked.includes(id));
}
