import { useOverlays } from '@/core/overlays';

export interface Writing {
  title: string;
  /** Shown above the field. */
  label: string;
  placeholder?: string;
  text?: string;
  maxlength: number;
  mayBeEmpty?: boolean;
  /** Key under which the text is stored as a draft until it is saved. */
  place?: string;
  /** Called on each change. */
  onWrite?: (text: string) => void;
  /** Saves the text. The dialog closes only after this succeeds. */
  save?: (text: string) => Promise<unknown>;
}

/** Asks the teacher for a text. Resolves with undefined if the teacher cancels. */
export const writeText = (writing: Writing) => useOverlays().openSheet(() => import('./TextSheet.vue'), { ...writing });
