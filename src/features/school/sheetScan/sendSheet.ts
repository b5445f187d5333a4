import { jsonCopy } from '@/core/jsonCopy';
import { RequestFailure, type ID } from '@/core/requests';
import { $fileTransfer } from '@/device/fileTransfer';
import type { ScannedCard } from '@/device/plugins/scannedCard';
import type { Classroom } from '@/kits/pupil';
import { AnswerSceneCode } from '@/kits/questions/answering/submission';
import { uploadPicture, writtenIn } from './cardFiles';
import { isLocal, joinAnswers } from './joinAnswers';
import { sheetScanOptions } from './options';

/** The scanned cards of one paper. */
interface ScannedSheet {
  /** Id of the homework task. `examID` is the id of its paper. */
  itemID: ID;
  examID: ID;
  /** Time when the last card was scanned, in ms. */
  date: number;
  /** The cards in page order. */
  cards: ScannedCard[];
}

/**
 * Uploads the answer images and saves the scanned answers on the server, without handing them in. Resolves with the id
 * (`aeid`) of the child's answer record. `stopIfLeft` throws if the user has left, and is called before each further request.
 */
export async function sendSheet(
  classroom: Classroom,
  { itemID, examID, date, cards }: ScannedSheet,
  stopIfLeft = () => {},
): Promise<ID> {
  // Copy the cards, because the screen still shows them, and another attempt may follow.
  const sent = jsonCopy(cards);
  for (const fragment of sent.flatMap(writtenIn)) {
    if (!isLocal(fragment.answer)) continue;
    const url = await uploadPicture($fileTransfer.upload, fragment.answer, examID);
    stopIfLeft();
    fragment.answer = `<img src = ${url} order=${fragment.order} />`;
  }

  const exercises = joinAnswers(sent.flatMap(({ exam }) => exam.exercises));
  const aeid = await sheetScanOptions.chosen.store(
    classroom,
    { exam: { exercises, submit: date, examID }, save: 0, sceneID: AnswerSceneCode.homework, assignmentItemID: itemID },
    stopIfLeft,
  );
  if (aeid === undefined) throw new RequestFailure('reply', { msg: '提交试卷失败!' });
  return aeid;
}
