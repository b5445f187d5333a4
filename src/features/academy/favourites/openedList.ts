import { handOver } from '@/core/storage';
import type { PagedList } from '@/ui/list/usePagedList';
import type { Favourite } from './api';

/** The list that a favourite was opened from: what pages through it shares its rows. */
export const openedList = handOver<PagedList<Favourite>>();
