import { useNavigation } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import type { ID } from '@/core/requests';
import { AnswerSceneCode } from '@/kits/questions/answering/submission';

/** Opens the pupil's answer card of a school exam, or shows a toast if no paper was handed in. */
export function openExamAnswers({ aeid, examinationRecordID }: { aeid?: ID; examinationRecordID?: ID }) {
  if (!(Number(aeid) > 0)) return usePrompt().showTip('未提交试卷，无法查看考情报告');
  return useNavigation().go('main.testResults', { aeid, sceneID: AnswerSceneCode.exam, examinationRecordID });
}
