import { useOverlays } from '@/core/overlays';
import type { Option } from './chooseOption';

/**
 * Lets the user choose any number of options in a bottom sheet. Resolves with the chosen
 * options in their original order, or with undefined if the user cancels.
 */
export async function chooseSeveral<Choice extends Option>(
  title: string,
  options: Choice[],
  chosen: Option['id'][] = [],
) {
  const ticked = await useOverlays().openSheet(() => import('./TickSheet.vue'), { title, options, chosen });
  return ticked && options.filter(({ id }) => ticked.includes(id));
}
