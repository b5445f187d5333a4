import { appConf } from '@/core/config/appConf';
import { jsonCopy } from '@/core/jsonCopy';
import type { Step } from '@/core/outbox';
import { useAppProfile } from '@/core/profile';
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
  /** Id of the homework task. `examID` is the id of its paper. */
  itemID: ID;
  examID: ID;
  /** Time when the last card was scanned, in ms. */
  date: number;
  /** The exercises of all cards, in page order. */
  exercises: ScannedExercise[];
  /** Paths of the cards' images, deleted after sending. */
  files: string[];
  /**
   * Paths of the photos of cards on which choices were misread. They are reported
   * with `recogniser`, the version of the recognition software.
   */
  misread: string[];
  recogniser: number;
}

/**
 * Uploads the photos of misread cards as feedback for the developers of the recognition
 * software. Runs in the background; the image files are deleted when it ends.
 */
async function reportMisread(classroom: Classroom, { misread, examID, recogniser }: ScannedSheet) {
  const pictures = await Promise.all(
    misread.map((path) =>
      uploadPicture($fileTransfer.upload, path, examID).then(
        (url) => [`<img src = ${url} />`],
        () => [],
      ),
    ),
  );
  await classroom.request.jsonp('system/submitCardImage', {
    examID,
    recognizerNO: recogniser,
    appNO: appConf.appVersion.no,
    package: appConf.packageName,
    imageUrl: pictures.flat().join('<br/>'),
  });
}

/**
 * Uploads the answer images and saves the scanned answers on the server, without handing
 * them in. Resolves with the id (`aeid`) of the child's answer record.
 */
export async function sendSheet(sheet: ScannedSheet, step: Step): Promise<{ aeid: ID }> {
  const { examID, itemID, date } = sheet;
  const classroom = await classroomOf(useAppProfile().pupil.find(sheet.child));
  const exercises = jsonCopy(sheet.exercises);
  const written = exercises.flatMap(({ items }) => items.filter(isWritten)).flatMap(({ answers }) => answers ?? []);
  for (const fragment of written.filter(({ answer }) => answer && isLocal(answer))) {
    const url = await step(fragment.answer, () => uploadPicture($fileTransfer.upload, fragment.answer, examID));
    fragment.answer = `<img src = ${url} order=${fragment.order} />`;
  }

  const content: ScannedSubmission = {
    exam: { exercises: joinAnswers(exercises), submit: date, examID },
    save: 0,
    sceneID: AnswerSceneCode.homework,
    assignmentItemID: itemID,
  };
  const aeid = await sheetScanOptions.chosen.store(classroom, content, step);
  if (aeid === undefined) throw new RequestFailure('reply', { msg: '提交试卷失败!' });

  const report = sheet.misread.length ? reportMisread(classroom, sheet).catch(() => {}) : Promise.resolve();
  void report.then(() => removeFiles(sheet.files));
  return { aeid };
}
