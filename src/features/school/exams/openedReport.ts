import type { ID } from '@/core/requests';
import { handOver } from '@/core/storage';
import type { Question } from '@/kits/questions/question/question';

/** The exam report that is open: whose it is, its questions with that child's answers, and how these are by now. */
export const openedReport = handOver<{ child?: ID; questions: Question[]; load: () => Promise<Question[]> }>();
