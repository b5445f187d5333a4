import { useScreenNavigation } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { isWithheld } from '@/features/school/classTests/classTests';
import { AnswerSceneCode } from '@/kits/questions/answering/submission';
import type { LoadedSheet, Outcome, SheetParams } from './loadSheet';
import { openedTestOf, tellTestList, type OpenedTest } from './openedTest';

/**
 * Returns whether the pupil may see the reference answers. Uses `replied` from the
 * hand-in's reply if known, otherwise the class test's list entry.
 */
function answerAccess(replied: boolean | undefined, test: OpenedTest | undefined): 'open' | 'withheld' | 'unknown' {
  if (replied !== undefined) return replied ? 'withheld' : 'open';
  if (test?.openAnswerType === undefined) return 'unknown';
  return isWithheld(test) ? 'withheld' : 'open';
}

/**
 * Returns the function to call after a hand-in. It opens the result screen if the pupil may see
 * the answers, and goes back otherwise. After an exam it always goes back.
 */
export function useWayToResult(params: SheetParams) {
  const { go, back } = useScreenNavigation();
  const { showTip } = usePrompt();

  return (sheet: LoadedSheet, { aeid, isWithheld: replied }: Outcome, from: 'here' | 'elsewhere') => {
    const { scene, paper } = sheet;
    const isTest = scene === AnswerSceneCode.classTest;
    const test = isTest ? openedTestOf(sheet) : undefined;
    if (isTest) tellTestList(sheet, { answerStatus: 2, aeid });

    const access = answerAccess(from === 'here' ? replied : undefined, test);
    if (from === 'here') showTip(access === 'withheld' ? '已提交请耐心等待公布答案' : '提交成功');
    // Also go back if `access` is unknown, because the previous screen (the homework or
    // the test list) can find out whether the answers may be seen.
    if (access !== 'open' || scene === AnswerSceneCode.exam) return back();
    const { isOpenEachLook, classID, assignmentItemID } = params;
    // Some platforms omit the title of a paper that is already handed in.
    const title = paper.title || test?.name;
    const type = isTest ? 'correct' : 'homework';
    const result = { aeid, view: 'answer', type, isOpenEachLook, classID, assignmentItemID, sceneID: scene, title };
    // Replace the answer sheet in the history, so that going back from the result skips it.
    return go('main.testResults', result, { replace: true });
  };
}
