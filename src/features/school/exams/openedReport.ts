import type { ID } from '@/core/requests';
import { handOver } from '@/core/storage';
import type { Question } from '@/kits/questions/question/question';

/** The exam report that is open: whose it is, and its questions with that child's answers. */
export const openedReport = handOver<{ child?: ID; questions: Question[] }>();
