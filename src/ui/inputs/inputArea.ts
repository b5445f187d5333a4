import { useOverlays } from '@/core/overlays';
import InputArea from './InputArea.vue';

export interface Typing {
  /** The initial text. */
  start?: string;
  /** Called on every change, so that the text isn't lost if the bar is closed. */
  onTyped?: (text: string) => void;
}

/**
 * Asks for a text in a bar at the bottom of the screen; resolves with undefined if the
 * user cancels. If the bar is already open, closes it instead.
 */
export async function $inputArea(typing: Typing = {}): Promise<string | undefined> {
  const { overlays, openSheet } = useOverlays();
  const shown = overlays.find(({ component }) => component === InputArea);
  if (!shown) return openSheet(async () => ({ default: InputArea }), { ...typing });
  shown.close();
  return undefined;
}
