import type { ID } from '@/core/requests';
import { handOver } from '@/core/storage';

/** The wrong questions that were looked at since the list was left: each may have been reviewed. */
export const visited = handOver<ID[]>();
