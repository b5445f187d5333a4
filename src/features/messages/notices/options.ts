import { featureOptions } from '@/core/featureOptions';
import type { Link } from '@/core/navigation';

export interface NoticeOptions {
  title: string;
  emptyText: () => string;
  /** Who has read a notice says so: by a button, or with a signature. */
  confirms?: boolean;
  /** Where notices are written; nothing for who may not. */
  write?: () => Link | undefined;
}

export const noticeOptions = featureOptions<NoticeOptions>();
