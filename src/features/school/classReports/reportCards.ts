import type { ID } from '@/core/requests';
import { storedNextScreenData } from '@/core/storage';
import type { RankedStudent } from './classResult';

/** The class's report card, loaded by the class summary screen and handed to `ReportCardScreen`. */
export const openedReportCard = storedNextScreenData<{
  students: RankedStudent[];
  scoreName?: string;
  isHomework?: boolean;
}>('reportCard');

/** The answered papers that the teacher swipes through in `StudentSheetsScreen`, in the order in which the previous screen listed them. */
export const openedSheets = storedNextScreenData<{ students: { name: string; aeid?: ID }[]; isHomework?: boolean }>(
  'studentSheets',
);
