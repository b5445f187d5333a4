import { useOverlays } from '@/core/overlays';

export interface Writing {
  title: string;
  /** Above the field. */
  label: string;
  placeholder?: string;
  text?: string;
  maxlength: number;
  mayBeEmpty?: boolean;
  /** Under this name it stays on the device until it is saved. */
  place?: string;
  /** Hears of each change. */
  onWrite?: (text: string) => void;
  /** The sheet closes only once this has been done. */
  save?: (text: string) => Promise<unknown>;
}

/** Asks for a text; resolves with nothing when the teacher turns away. */
export const writeText = (writing: Writing) => useOverlays().openSheet(() => import('./TextSheet.vue'), { ...writing });
