import { appConf } from '@/core/config/appConf';
import type { Step } from '@/core/outbox';
import { dataOf, maybeId, RequestFailure, shape, type ID } from '@/core/requests';
import { encodeAddress } from '@/device/files/transfer';
import type { ScannedExercise } from '@/device/plugins/scannedCard';
import { classroomOf, useFamily, type Classroom } from '@/kits/pupil';
import { recordName } from '@/features/answerSheet/loadSheet';
import { AnswerSceneCode } from '@/kits/questions/answering/submission';
import { visitRecord } from '@/kits/questions/answering/visitRecord';
import { removeFiles, uploaded } from './cardFiles';
import { isLocal, isWritten, joinAnswers } from './joinAnswers';

/** The cards of one paper as they are handed in. */
export interface ScannedSheet {
  /** The child's uid on the academy platform. */
  child: ID;
  /** The homework's part, and its paper. */
  itemID: ID;
  examID: ID;
  /** When the last card was scanned. */
  date: number;
  /** Of all cards, in page order. */
  exercises: ScannedExercise[];
  /** All pictures that the scanner made. */
  files: string[];
  /** Photos of the cards on which the recogniser misread marks, and its version. */
  misread: string[];
  recogniser: number;
}

const answerRecord = shape({ aeid: maybeId });

async function upload({ upload: put }: Classroom, path: string, examID: ID) {
  const address = uploaded.get(path) ?? encodeAddress(await put(path, { from: 'answerExercise', examID }));
  uploaded.set(path, address);
  return address;
}

/** Shows the makers of the recogniser where it went wrong. Nobody waits for it. */
async function reportMisread(classroom: Classroom, { misread, examID, recogniser }: ScannedSheet) {
  const pictures = await Promise.all(misread.map((path) => upload(classroom, path, examID).then((url) => [`<img src = ${url} />`], () => [])));
  await classroom.request.jsonp('system/submitCardImage', {
    examID, recognizerNO: recogniser, appNO: appConf.appVersion.no, package: appConf.packageName, imageUrl: pictures.flat().join('<br/>'),
  });
}

/** Puts scanned answers into the child's record of the paper, from where they are handed in; resolves with that record. */
export async function sendSheet(sheet: ScannedSheet, step: Step): Promise<{ aeid: ID }> {
  const { examID, itemID, date } = sheet;
  const classroom = await classroomOf(useFamily().childOf(sheet.child));
  const exercises = structuredClone(sheet.exercises);
  const written = exercises.flatMap(({ items }) => items.filter(isWritten)).flatMap(({ answers }) => answers ?? []);
  for (const fragment of written.filter(({ answer }) => answer && isLocal(answer))) {
    const url = await step(fragment.answer, () => upload(classroom, fragment.answer, examID));
    fragment.answer = `<img src = ${url} order=${fragment.order} />`;
  }

  const { request } = classroom;
  const aeid = await step('record', async () => dataOf(answerRecord, await request.post('class/getOrCreateAeid', {
    _host: 'BV3_HOST', sceneID: AnswerSceneCode.homework, examinationRecordID: 0, examID,
  })).aeid);
  if (aeid === undefined) throw new RequestFailure('reply', { msg: '提交试卷失败!' });
  const content = {
    exam: { exercises: joinAnswers(exercises), submit: date, examID }, save: 0, sceneID: AnswerSceneCode.homework, assignmentItemID: itemID,
  };
  // A visit to the answer sheet may still be saving older answers.
  await step('save', () => visitRecord(recordName(classroom, aeid)).inTurn(() =>
    request.post('submitExam/saveAnswer', { _host: 'BARE_HOST', data: { content: JSON.stringify(content), aeid } })));

  const report = sheet.misread.length ? reportMisread(classroom, sheet).catch(() => {}) : Promise.resolve();
  void report.then(() => removeFiles(sheet.files));
  return { aeid };
}
