import { dropScanned } from '@/features/school/sheetScan/dropScanned';
import type { SheetScanOptions } from '@/features/school/sheetScan/options';

export const scanningWork: Partial<SheetScanOptions> = {
  async store(classroom, content) {
    const [{ homeworkDraft }, { recordIn }] = await Promise.all([import('./loadPaper'), import('./handIn')]);
    const draft = homeworkDraft(classroom, content.assignmentItemID);
    const data = JSON.stringify(content);
    const aeid = recordIn(await classroom.request.post('sjob/submitExam2', { data }, { recordsArrival: true }));
    await dropScanned(draft, content);
    return aeid;
  },
  letters: 'ABCDEFGHIJK',
  correctsDoubles: true,
};
