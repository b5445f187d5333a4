import { loadOnce } from '@/core/loadOnce';
import type { ID } from '@/core/requests';
import type { PhotoSheetOptions } from '@/features/school/photoSheet/usePhotoSheet';
import { loadPaper } from '@/features/school/sheetScan/scanSheet';
import { sendSheet } from '@/features/school/sheetScan/sendSheet';
import { isOfPaper, keepAsked } from '@/features/school/sheetScan/sheetScan';
import { getClassroom } from '@/kits/pupil';
import { photoOptions } from './photoOptions';

/** Returns the options for photographing and handing in a pupil's own sheet for a homework item. */
export function homeworkSheet({ itemID, examID }: { itemID: ID; examID: ID }) {
  const room = getClassroom();
  const getPaper = loadOnce(async () => loadPaper(await room, examID));

  return {
    ...photoOptions,

    async admits(card, refuse) {
      const asked = await getPaper().catch(() => undefined);
      const problem = !asked
        ? '网络连接失败,请稍后再试!'
        : !isOfPaper(card, asked)
          ? '该试卷与作业不匹配，请重新拍摄。'
          : '';
      if (problem) return Boolean(refuse(problem));
      if (keepAsked(card, asked!)) return true;
      return Boolean(refuse('未找到作业中的题目,请重新拍摄!', '未找到作业中的题目'));
    },

    send: async (cards, date) => sendSheet(await room, { itemID, examID, date, cards }),
  } satisfies PhotoSheetOptions<unknown>;
}
