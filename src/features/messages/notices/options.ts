import { featureOptions } from '@/core/featureOptions';
import type { Link } from '@/core/navigation';

export interface NoticeOptions {
  title: string;
  emptyText: () => string;
  /** True if readers confirm notices, with a button or a signature. */
  confirms?: boolean;
  /** Returns the link to the screen for writing a notice, or undefined if the user isn't allowed to. */
  write?: () => Link | undefined;
}

export const noticeOptions = featureOptions<NoticeOptions>();
