import { link } from '@/core/navigation';
import { anything, parseJsonParam, maybeId, requestSV, shape } from '@/core/requests';
import { checkPaper, loadPointPaper, sendPaper } from '@/features/academy/answerSheet/ownPaper';
import { readPaper } from '@/features/academy/answerSheet/paper';
import type { PaperOptions, SheetState } from '@/features/academy/answerSheet/paperOptions';
import type { PaperParams } from '@/features/academy/testResults/options';
import { AnswerSceneCode } from '@/kits/questions/answering/submission';
import { reportOf } from './reportOf';

export type PaperScreenParams = Pick<
  PaperParams,
  'examID' | 'type' | 'tagID' | 'pAeid' | 'sceneID' | 'taskRecordID'
> & { exerData?: string };

const schedule = shape({ taskScheduleID: maybeId, typeID: maybeId });

const load = (route: string, params: Record<string, unknown>) => requestSV.jsonp(`evaluation/${route}`, params);

/** The reply for a diagnostic test, which wraps the paper in `detail`. */
export const diagnosisSheet = shape({ detail: anything });

async function loadPaper({ examID, pAeid, tagID, exerData, sceneID }: PaperScreenParams) {
  if (pAeid && tagID) return loadPointPaper({ pAeid, tagID });
  const reply = await (exerData
    ? load('getScheduleExam', parseJsonParam(schedule, exerData))
    : load('examDetail', { examID, sceneID }));
  const paper = readPaper({ ...reply, data: diagnosisSheet(reply.data).detail ?? reply.data });
  return paper && { ...paper, examID: paper.examID ?? examID };
}

function sceneOf({ type, pAeid, sceneID, taskRecordID }: PaperScreenParams) {
  if (taskRecordID) return AnswerSceneCode.liveTask;
  if (sceneID) return AnswerSceneCode.scannedPaper;
  if (type === 'assessment') return AnswerSceneCode.diagnosis;
  return Number(pAeid) > 0 ? AnswerSceneCode.tagPaper : AnswerSceneCode.paper;
}

function checkDiagnosis({ isComplete }: SheetState) {
  const why = '这样系统根据你的评估报告自动生成的学习计划会更准确';
  return isComplete
    ? { body: `确定完成所有题目并认真检查，${why}`, ok: '确定交卷', cancel: '取消' }
    : { body: `您尚有部分习题没有完成，建议你完成题目并认真检查，${why}`, ok: '确定交卷', cancel: '继续做题' };
}

/**
 * Returns the link to the list of papers that opens after the pupil saves a paper and leaves. For
 * a live lesson's task it returns undefined, and the app just goes back.
 */
function listOf({ sceneID, taskRecordID }: PaperScreenParams) {
  if (!sceneID) return link('main.examPaperList');
  return taskRecordID ? undefined : link('main.examScan');
}

/** Returns the answer sheet's options for papers, knowledge point practice, diagnoses, scanned papers and live lesson tasks. */
export function paperOptions(params: PaperScreenParams): PaperOptions {
  const { examID, type, tagID, pAeid, sceneID, taskRecordID, exerData } = params;
  const isDiagnosis = type === 'assessment';
  return {
    key: JSON.stringify([examID, pAeid, tagID, exerData, taskRecordID]),
    async load() {
      const paper = await loadPaper(params);
      // Keep the `aeid` only for a diagnostic test, where it is sent with the answers.
      // For other papers the server finds the answer record itself.
      return paper && { ...paper, aeid: isDiagnosis ? paper.aeid : undefined };
    },
    fields: {
      sceneID: sceneOf(params),
      ...(taskRecordID && { taskRecordID }),
      ...(Number(pAeid) > 0 && { pAeid, tagID }),
    },
    send: sendPaper,
    check: isDiagnosis ? checkDiagnosis : checkPaper,
    leave: isDiagnosis
      ? { ask: () => ({ body: '退出练习？', ok: '是', cancel: '否' }), next: link('main.home') }
      : { offersSaving: true, next: listOf(params) },
    handedIn({ aeid, needsScore }) {
      const paper = { aeid: String(aeid ?? ''), type: tagID ? 'tag' : type, tagID, pAeid, sceneID, taskRecordID };
      return needsScore ? link('main.stuTestSelf', paper) : reportOf(paper);
    },
  };
}
