import { useNavigation, type Link } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { RequestFailure, showFailure } from '@/core/requests';
import { askForPaper, type ListedPaper } from './api';
import { examPapersOptions } from './options';

const notBought = 66;

/** Says that the course is missing, and leads to where it is bought. */
export async function offerCourse(body: string, offer: Link) {
  if (await usePrompt().confirm({ body, ok: '购买课程', cancel: '知道了' })) await useNavigation().open(offer);
}

/** Opens a paper where the pupil stands with it: the sheet, the scores to give, or the report. */
export async function openPaper({ id, hasRecord, isFree }: ListedPaper, go: (link: Link) => Promise<void>) {
  const { sheet, selfScoring, report, offer } = examPapersOptions.chosen;
  const { answerExamID, status, needToSelf } = hasRecord ?? {};
  if (answerExamID && status === 1) return go(needToSelf ? selfScoring(answerExamID) : report(answerExamID));
  try {
    if (!isFree) await usePrompt().loading.during(askForPaper(id));
    await go(sheet(id));
  } catch (error) {
    if (!(error instanceof RequestFailure) || error.status !== notBought) return showFailure(error);
    await offerCourse('您还未购买课程，购买课程开始Pluvo之旅吧', offer);
  }
  return undefined;
}
