import { useOverlays } from '@/core/overlays';
import OptionSheet from './OptionSheet.vue';

export interface Option {
  id: string | number;
  name: string;
}

/** Asks for one of some options in a sheet; resolves with nothing when the parent turns away. */
export const chooseOption = <Choice extends Option>(title: string, options: Choice[], chosen?: Option['id']) =>
  useOverlays().openSheet(async () => ({ default: OptionSheet }), { title, options, chosen }) as Promise<Choice | undefined>;
