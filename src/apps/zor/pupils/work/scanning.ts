import { dataOf, maybeId, shape } from '@/core/requests';
import type { SheetScanOptions } from '@/features/sheetScan/options';

const answerRecord = shape({ aeid: maybeId });

export const scanningWork: Partial<SheetScanOptions> = {
  store: ({ request }, content, step) => step('submit', async () =>
    dataOf(answerRecord, await request.post('sjob/submitExam2', { data: JSON.stringify(content) })).aeid),
  letters: 'ABCDEFGHIJK',
  correctsDoubles: true,
};
