import { handOver } from '@/core/storage';

/** The numbers that the exercises of the result opened last have in their paper, by their ids. */
export const paperNumbers = handOver<Map<string, string>>();
