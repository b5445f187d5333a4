import { keptHandOver } from '@/core/storage';
import type { PlannedResource } from './api';

/** The pages of a plan's notes that are being read. */
export const shownBoards = keptHandOver<PlannedResource[][]>('shownBoards');
