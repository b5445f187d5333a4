import { useOverlays } from '@/core/overlays';
import OptionSheet from './OptionSheet.vue';

export interface Option {
  id: string | number;
  name: string;
}

/** Lets the user choose one option in a bottom sheet. Resolves with undefined if the user cancels. */
export const chooseOption = <Choice extends Option>(title: string, options: Choice[], chosen?: Option['id']) =>
  useOverlays().openSheet(async () => ({ default: OptionSheet }), { title, options, chosen }) as Promise<
    Choice | undefined
  >;
