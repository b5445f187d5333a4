import { BackPriority } from '@/core/navigation';
import { useOverlays } from '@/core/overlays';
import InputArea from './InputArea.vue';

/**
 * Asks for a text in a bar at the lower edge; resolves with nothing when the parent
 * turns away. Called while the bar is up, it takes the bar away.
 */
export async function $inputArea(): Promise<string | undefined> {
  const { overlays, openSheet } = useOverlays();
  const shown = overlays.find(({ component }) => component === InputArea);
  if (!shown) return openSheet<string>(async () => ({ default: InputArea }), {}, BackPriority.inputArea);
  shown.close();
  return undefined;
}
