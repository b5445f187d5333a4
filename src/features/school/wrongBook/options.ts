import { featureOptions } from '@/core/featureOptions';
import type { Link } from '@/core/navigation';
import { periods, sources, type Period, type Source } from './filter';

export interface WrongBookOptions {
  /** Members may print their questions; others are led here. Absent: nothing is printed. */
  printing?: () => Link;
  /**
   * Pupils work through the book: a question is reviewed by telling why it went wrong, then
   * come its similar ones and the next. They may take out what they have reviewed.
   */
  isWorkbook?: boolean;
  periods?: Period[];
  /** None: the list cannot be narrowed by where a question was got wrong. */
  sources?: Source[];
}

const options = featureOptions<WrongBookOptions>();

export const wrongBookOptions = {
  choose: options.choose,
  get chosen() {
    return { periods, sources, ...options.chosen };
  },
};
