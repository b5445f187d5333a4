import { appConf } from '@/core/config/appConf';
import { jsonCopy } from '@/core/jsonCopy';
import type { Step } from '@/core/outbox';
import { useProfile } from '@/core/profile';
import { RequestFailure, type ID } from '@/core/requests';
import { $fileTransfer } from '@/device/fileTransfer';
import type { ScannedExercise } from '@/device/plugins/scannedCard';
import { classroomOf, type Classroom } from '@/kits/pupil';
import { AnswerSceneCode } from '@/kits/questions/answering/submission';
import { removeFiles, uploadPicture } from './cardFiles';
import { isLocal, isWritten, joinAnswers } from './joinAnswers';
import { sheetScanOptions, type ScannedSubmission } from './options';

/** Outbox payload: the scanned cards of one paper. */
export interface ScannedSheet {
  /** The child's uid on the academy platform. */
  child: ID;
  /** `itemID` is the homework item, `examID` its paper. */
  itemID: ID;
  examID: ID;
  /** When the last card was scanned. */
  date: number;
  /** The exercises of all cards, in page order. */
  exercises: ScannedExercise[];
  /** Paths of the cards' images, deleted after sending. */
  files: string[];
  /** Photos of the cards on which choices were misread. `recogniser` is the recogniser's version. */
  misread: string[];
  recogniser: number;
}

/** Uploads the photos of misread cards as feedback for the recogniser's developers. Only the deletion of the files waits for this. */
async function reportMisread(classroom: Classroom, { misread, examID, recogniser }: ScannedSheet) {
  const pictures = await Promise.all(misread.map((path) => uploadPicture($fileTransfer.upload, path, examID).then((url) => [`<img src = ${url} />`], () => [])));
  await classroom.request.jsonp('system/submitCardImage', {
    examID, recognizerNO: recogniser, appNO: appConf.appVersion.no, package: appConf.packageName, imageUrl: pictures.flat().join('<br/>'),
  });
}

/**
 * Uploads the answer images and saves the scanned answers to the child's record of the
 * paper, to be handed in later. Resolves with the record's `aeid`.
 */
export async function sendSheet(sheet: ScannedSheet, step: Step): Promise<{ aeid: ID }> {
  const { examID, itemID, date } = sheet;
  const classroom = await classroomOf(useProfile().pupil.find(sheet.child));
  const exercises = jsonCopy(sheet.exercises);
  const written = exercises.flatMap(({ items }) => items.filter(isWritten)).flatMap(({ answers }) => answers ?? []);
  for (const fragment of written.filter(({ answer }) => answer && isLocal(answer))) {
    const url = await step(fragment.answer, () => uploadPicture($fileTransfer.upload, fragment.answer, examID));
    fragment.answer = `<img src = ${url} order=${fragment.order} />`;
  }

  const content: ScannedSubmission = {
    exam: { exercises: joinAnswers(exercises), submit: date, examID }, save: 0, sceneID: AnswerSceneCode.homework, assignmentItemID: itemID,
  };
  const aeid = await sheetScanOptions.chosen.store(classroom, content, step);
  if (aeid === undefined) throw new RequestFailure('reply', { msg: '提交试卷失败!' });

  const report = sheet.misread.length ? reportMisread(classroom, sheet).catch(() => {}) : Promise.resolve();
  void report.then(() => removeFiles(sheet.files));
  return { aeid };
}
