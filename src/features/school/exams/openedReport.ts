import type { ID } from '@/core/requests';
import { untilSignOut, storedNextScreenData } from '@/core/storage';
import type { Question } from '@/kits/questions/question/question';

/**
 * Identifies the open exam report, so that it can be loaded again after a page reload:
 * - `id`: the exam subject
 * - `uid`: the pupil, if a teacher opened the report
 * - `child`: the child that was selected at the time
 */
export const openedReport = storedNextScreenData<{ id?: ID; uid?: ID; child?: ID }>('examReport');

/** The open report's questions. Held in memory only, so lost on a page reload. */
export const reportQuestions = untilSignOut<Question[]>();
