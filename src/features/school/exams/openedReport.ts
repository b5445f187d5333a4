import type { ID } from '@/core/requests';
import { handOver, keptHandOver } from '@/core/storage';
import type { Question } from '@/kits/questions/question/question';

/** The exam report that is open, and the child that was selected then. Teachers name the pupil by `uid`. */
export const openedReport = keptHandOver<{ id?: ID; uid?: ID; child?: ID }>('examReport');

/** Its questions, until the page is loaded anew. */
export const reportQuestions = handOver<Question[]>();
