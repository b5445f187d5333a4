import { storedNextScreenData } from '@/core/storage';
import type { PlannedResource } from './api';

/** Passes the pages of a lesson plan's lecture notes to the screen that shows them. */
export const shownBoards = storedNextScreenData<PlannedResource[][]>('shownBoards');
