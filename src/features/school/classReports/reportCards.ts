import type { ID } from '@/core/requests';
import { handOver } from '@/core/storage';
import type { RankedStudent } from './classResult';

/** A class's report card, as the situation that leads to it has loaded it. */
export const openedReportCard = handOver<{ students: RankedStudent[]; scoreName?: string; isHomework?: boolean }>();

/** The answered papers that a teacher turns through, in the order of the list that led there. */
export const openedSheets = handOver<{ students: { name: string; aeid?: ID }[]; isHomework?: boolean }>();
