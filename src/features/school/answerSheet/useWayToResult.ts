import { useWayOn } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { AnswerSceneCode } from '@/kits/questions/answering/submission';
import type { LoadedSheet, Outcome, SheetParams } from './loadSheet';
import { openedTest, tellTestList } from './openedTest';

/** Leads on from a paper that the platform has: to its result, where that may be seen. */
export function useWayToResult(params: SheetParams) {
  const { go, back } = useWayOn();
  const { showTip } = usePrompt();

  return ({ scene, examID, paper }: LoadedSheet, { aeid, isWithheld }: Outcome, from: 'here' | 'elsewhere') => {
    const isTest = scene === AnswerSceneCode.classTest;
    if (isTest) tellTestList(examID, { answerStatus: 2, aeid });
    if (from === 'here') showTip(isWithheld ? '已提交请耐心等待公布答案' : '提交成功');
    if (isWithheld || scene === AnswerSceneCode.exam) return back();
    if (from === 'elsewhere') {
      const { openAnswerType, openAnswerStatus } = openedTest.value ?? {};
      // The homework that is behind knows whether its answers may be seen.
      if (!isTest || (openAnswerType && !openAnswerStatus)) return back();
    }
    const { isOpenEachLook, classID, assignmentItemID } = params;
    // Some platforms leave out the title of a paper that is handed in.
    const title = paper.title || (isTest ? openedTest.value?.name : undefined);
    const type = isTest ? 'correct' : 'homework';
    const result = { aeid, view: 'answer', type, isOpenEachLook, classID, assignmentItemID, sceneID: scene, title };
    // Back leads to where the sheet was opened from.
    return go('main.testResults', result, { replace: true });
  };
}
