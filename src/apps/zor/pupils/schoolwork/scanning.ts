import { sameId } from '@/core/requests';
import type { SheetScanOptions } from '@/features/school/sheetScan/options';

export const scanningWork: Partial<SheetScanOptions> = {
  async store(classroom, content) {
    const [{ homeworkDraft }, { recordIn }] = await Promise.all([import('./loadPaper'), import('./handIn')]);
    const draft = homeworkDraft(classroom, content.assignmentItemID);
    const data = JSON.stringify(content);
    const aeid = recordIn(await classroom.request.post('sjob/submitExam2', { data }, { recordsArrival: true }));
    // Delete the scanned questions from the on-screen draft, because the scanned answers replace them. Keep newer answers.
    const unsent = await draft.read();
    const answers = unsent?.answers.filter(
      ({ id, changedAt }) =>
        changedAt > content.exam.submit || !content.exam.exercises.some(({ exerciseID }) => sameId(exerciseID, id)),
    );
    await (answers?.length ? draft.write({ ...unsent!, answers }) : draft.remove());
    return aeid;
  },
  letters: 'ABCDEFGHIJK',
  correctsDoubles: true,
};
