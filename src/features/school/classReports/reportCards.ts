import type { ID } from '@/core/requests';
import { keptHandOver } from '@/core/storage';
import type { RankedStudent } from './classResult';

/** A class's report card, as the situation that leads to it has loaded it. */
export const openedReportCard = keptHandOver<{ students: RankedStudent[]; scoreName?: string; isHomework?: boolean }>('reportCard');

/** The answered papers that a teacher turns through, in the order of the list that led there. */
export const openedSheets = keptHandOver<{ students: { name: string; aeid?: ID }[]; isHomework?: boolean }>('studentSheets');
