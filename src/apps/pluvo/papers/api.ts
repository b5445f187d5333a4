import {
  dataOf,
  flag,
  id,
  listOf,
  maybe,
  maybeText,
  number,
  requestSV,
  seconds,
  shape,
  text,
  type Clean,
  type ID,
} from '@/core/requests';
import { readScannedLesson, scannedLesson } from '@/features/academy/liveCourse/api';
import { AnswerSceneCode } from '@/kits/questions/answering/submission';
import { scannedContent } from '@/kits/resources/scannedContent';

export const scannedPaper = AnswerSceneCode.scannedPaper;

export const scannedPapers = shape({
  list: listOf(
    shape({
      answerExamID: id,
      examID: id,
      name: text,
      create: maybeText,
      status: number,
      needToSelf: flag,
      score: number,
      used: seconds,
    }),
  ),
});
export type ScannedPaper = Clean<typeof scannedPapers>['list'][number];

export const getScannedPapers = async (offset: number, limit: number) =>
  dataOf(scannedPapers, await requestSV.jsonp('evaluation/getEvaluationList', { limit, offset, sceneID: scannedPaper }))
    .list;

export const deleteScannedPaper = (answerExamID: ID) =>
  requestSV.jsonp('evaluation/deleteScanAnswerExam', { answerExamID });

export async function lookUpCode(code: string) {
  const reply = await requestSV.jsonp('scan/examTraining', { code: encodeURI(code) });
  return { content: dataOf(maybe(scannedContent), reply), lesson: readScannedLesson(dataOf(scannedLesson, reply)) };
}
