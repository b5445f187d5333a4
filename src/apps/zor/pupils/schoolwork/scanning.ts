import { dataOf, maybeId, shape } from '@/core/requests';
import type { SheetScanOptions } from '@/features/school/sheetScan/options';

export const answerRecord = shape({ aeid: maybeId });

export const scanningWork: Partial<SheetScanOptions> = {
  async store(classroom, content, step) {
    const draft = (await import('./loadPaper')).homeworkDraft(classroom, content.assignmentItemID);
    const data = JSON.stringify(content);
    const send = () => classroom.request.post('sjob/submitExam2', { data }, { recordsArrival: true });
    const aeid = await step('submit', async () => dataOf(answerRecord, await send()).aeid);
    // Delete the on-screen draft, because the scanned answers replace it.
    await draft.remove();
    return aeid;
  },
  letters: 'ABCDEFGHIJK',
  correctsDoubles: true,
};
