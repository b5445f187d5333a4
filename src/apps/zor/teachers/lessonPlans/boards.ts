import { keptHandOver } from '@/core/storage';
import type { PlannedResource } from './api';

/** The pages of a plan's notes, handed to the screen that shows them. */
export const shownBoards = keptHandOver<PlannedResource[][]>('shownBoards');
