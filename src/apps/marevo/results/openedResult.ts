import type { ID } from '@/core/requests';
import { handOver } from '@/core/storage';

/** The result opened last: the child's record of the paper, how many questions that has, and their numbers by the ids of the exercises. */
export const openedResult = handOver<{ aeid?: ID; total: number; numbers: Map<string, string> }>();
