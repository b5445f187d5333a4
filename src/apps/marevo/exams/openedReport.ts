import { handOver } from '@/core/storage';
import type { Question } from '@/kits/questions/question';

/** The questions of the exam report that is open, with the child's answers. */
export const openedReport = handOver<Question[]>();
