import type { Link } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { showFailureOrOffer } from '@/kits/pupil';
import { askForPaper, type ListedPaper } from './api';
import { examPapersOptions } from './options';

/** Opens the paper's answer sheet, self-scoring screen or report, depending on how far the pupil has got. */
export async function openPaper(
  { id: examID, hasRecord, isFree, subjectID }: ListedPaper & { subjectID?: string },
  go: (link: Link) => Promise<void>,
) {
  const { sheet, selfScoring, report, offer, isAdmitted } = examPapersOptions.chosen;
  const { answerExamID, status, needToSelf } = hasRecord ?? {};
  if (answerExamID && status === 1)
    return go(
      needToSelf ? selfScoring({ aeid: answerExamID, subjectID }) : report({ aeid: answerExamID, examID, subjectID }),
    );
  try {
    if (isAdmitted && !(await isAdmitted())) return undefined;
    if (!isFree) await usePrompt().loading.toOpen(askForPaper(examID));
    await go(sheet({ examID, subjectID }));
  } catch (error) {
    await showFailureOrOffer(error, offer);
  }
  return undefined;
}
