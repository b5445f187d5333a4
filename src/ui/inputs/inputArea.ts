import { BackPriority } from '@/core/navigation';
import { useOverlays } from '@/core/overlays';
import InputArea from './InputArea.vue';

export interface Typing {
  /** What the bar begins with. */
  start?: string;
  /** Told of each change, so that nothing typed is lost when the bar goes away. */
  onTyped?: (text: string) => void;
}

/**
 * Asks for a text in a bar at the lower edge; resolves with nothing when the parent
 * turns away. Called while the bar is up, it takes the bar away.
 */
export async function $inputArea(typing: Typing = {}): Promise<string | undefined> {
  const { overlays, openSheet } = useOverlays();
  const shown = overlays.find(({ component }) => component === InputArea);
  if (!shown) return openSheet(async () => ({ default: InputArea }), { ...typing }, BackPriority.inputArea);
  shown.close();
  return undefined;
}
