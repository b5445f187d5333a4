import { dataOf, flag, id, listOf, maybe, maybeText, number, requestSV, seconds, shape, text, type Clean, type ID } from '@/core/requests';
import { AnswerSceneCode } from '@/kits/questions/answering/submission';
import { scannedContent } from '@/kits/resources/scannedContent';

export const scannedPaper = AnswerSceneCode.scannedPaper;

export const scannedPapers = shape({
  list: listOf(shape({ answerExamID: id, examID: id, name: text, create: maybeText, status: number, needToSelf: flag, score: number, used: seconds })),
});
export type ScannedPaper = Clean<typeof scannedPapers>['list'][number];

export const getScannedPapers = async (offset: number, limit: number) =>
  dataOf(scannedPapers, await requestSV.jsonp('evaluation/getEvaluationList', { limit, offset, sceneID: scannedPaper })).list;

export const deleteScannedPaper = (answerExamID: ID) => requestSV.jsonp('evaluation/deleteScanAnswerExam', { answerExamID });

export const lookUpCode = async (code: string) =>
  dataOf(maybe(scannedContent), await requestSV.jsonp('scan/examTraining', { code: encodeURI(code) }));
