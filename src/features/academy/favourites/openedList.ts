import { untilSignOut } from '@/core/storage';
import type { PagedList } from '@/ui/list/usePagedList';
import type { Favourite } from './api';

/** The list that a favourite was opened from, so that the detail screen can page through the same rows. */
export const openedList = untilSignOut<PagedList<Favourite>>();
