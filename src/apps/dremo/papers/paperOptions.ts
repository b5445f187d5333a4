import { link } from '@/core/navigation';
import { requestSV } from '@/core/requests';
import { checkPaper, loadPointPaper, sendPaper } from '@/features/academy/answerSheet/ownPaper';
import { readPaper } from '@/features/academy/answerSheet/paper';
import type { PaperOptions } from '@/features/academy/answerSheet/paperOptions';
import type { PaperParams } from '@/features/academy/testResults/options';
import { AnswerSceneCode } from '@/kits/questions/answering/submission';
import { reportOf } from './reportOf';

export type PaperScreenParams = Pick<
  PaperParams,
  'examID' | 'tagID' | 'pAeid' | 'sceneID' | 'subjectID' | 'title' | 'sync'
>;

async function loadPaper({ examID, pAeid, tagID, sceneID }: PaperScreenParams) {
  if (pAeid && tagID) return loadPointPaper({ pAeid, tagID, sceneID });
  const paper = readPaper(await requestSV.jsonp('evaluation/examDetail', { examID, sceneID }));
  return paper && { ...paper, examID };
}

/** Returns the answer sheet's options for listed papers, chapter tests and knowledge point practice. */
export function paperOptions(params: PaperScreenParams): PaperOptions {
  const { examID, tagID, pAeid, sceneID } = params;
  const isOfPoint = Number(pAeid) > 0;
  return {
    key: JSON.stringify([examID, pAeid, tagID]),
    async load() {
      const paper = await loadPaper(params);
      // An `aeid` of 0 means that there is no answer record yet.
      return paper && { ...paper, aeid: Number(paper.aeid) > 0 ? paper.aeid : undefined };
    },
    fields: {
      sceneID: sceneID ?? (isOfPoint ? AnswerSceneCode.tagPaper : undefined),
      ...(isOfPoint && { pAeid, tagID }),
    },
    send: sendPaper,
    withoutFeedback: true,
    check: checkPaper,
    leave: { offersSaving: true },
    handedIn({ aeid, needsScore }) {
      const paper = { ...params, aeid: String(aeid ?? '') };
      return needsScore ? link('main.stuTestSelf', paper) : reportOf(paper);
    },
  };
}
