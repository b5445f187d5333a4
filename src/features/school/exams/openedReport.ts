import type { ID } from '@/core/requests';
import { handOver, keptHandOver } from '@/core/storage';
import type { Question } from '@/kits/questions/question/question';

/** The open exam report, and the child selected when it was opened. For teachers, `uid` identifies the pupil. */
export const openedReport = keptHandOver<{ id?: ID; uid?: ID; child?: ID }>('examReport');

/** The open report's questions. Held in memory only, so lost on a page reload. */
export const reportQuestions = handOver<Question[]>();
