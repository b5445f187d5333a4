import { featureOptions } from '@/core/featureOptions';
import type { Link } from '@/core/navigation';
import { periods, sources, type Period, type Source } from './filter';

export interface WrongBookOptions {
  /** If set, members can print questions. Returns the link to the membership offer, which non-members see instead. */
  printing?: () => Link;
  /**
   * Workbook mode: a pupil reviews a question by giving the cause of the mistake, then goes on to its
   * similar questions and the next question. Reviewed questions can be deleted.
   */
  isWorkbook?: boolean;
  periods?: Period[];
  /** Options of the source filter; an empty list hides that filter. */
  sources?: Source[];
}

const options = featureOptions<WrongBookOptions>();

export const wrongBookOptions = {
  choose: options.choose,
  get chosen() {
    return { periods, sources, ...options.chosen };
  },
};
