import { useNavigation } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import type { ID } from '@/core/requests';
import { AnswerSceneCode } from '@/kits/questions/answering/submission';

/** The child's answer card of a school exam, where one was handed in. */
export function openExamAnswers({ aeid, examinationRecordID }: { aeid?: ID; examinationRecordID?: ID }) {
  if (!(Number(aeid) > 0)) return usePrompt().showTip('未提交试卷，无法查看考情报告');
  return useNavigation().go('main.testResults', { aeid, sceneID: AnswerSceneCode.exam, examinationRecordID });
}
