import type { Link } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { showFailureOrOffer } from '@/kits/pupil';
import { askForPaper, type ListedPaper } from './api';
import { examPapersOptions } from './options';

/** Opens a paper where the pupil stands with it: the sheet, the scores to give, or the report. */
export async function openPaper({ id, hasRecord, isFree }: ListedPaper, go: (link: Link) => Promise<void>) {
  const { sheet, selfScoring, report, offer } = examPapersOptions.chosen;
  const { answerExamID, status, needToSelf } = hasRecord ?? {};
  if (answerExamID && status === 1) return go(needToSelf ? selfScoring(answerExamID) : report(answerExamID));
  try {
    if (!isFree) await usePrompt().loading.during(askForPaper(id));
    await go(sheet(id));
  } catch (error) {
    await showFailureOrOffer(error, offer);
  }
  return undefined;
}
