import { appConf } from '@/core/config/appConf';
import { jsonCopy } from '@/core/jsonCopy';
import type { Step } from '@/core/outbox';
import { RequestFailure, type ID } from '@/core/requests';
import { wait } from '@/core/wait';
import type { ScannedCard } from '@/device/plugins/scannedCard';
import { filesOf, removeFiles, uploadPicture, writtenIn } from '@/features/school/sheetScan/cardFiles';
import { isLocal, joinAnswers } from '@/features/school/sheetScan/joinAnswers';
import { getClassroom, type Classroom } from '@/kits/pupil';
import { hasDoubtfulMarks } from './doubts';
import type { Student } from './students';
import { sceneOf, type ScanTarget } from './target';

/** Outbox payload: one scanned card of a pupil. */
export interface ScannedAnswers {
  target: ScanTarget;
  student: Student;
  card: ScannedCard;
  /** Time of the scan. It must be unique among a pupil's cards. */
  date: number;
}

const recogniserNumber = 1005;

/** Returns the number of outbox steps for a card (answer images, card photo, submission), for showing progress. */
export const countSteps = (card: ScannedCard) => writtenIn(card).filter(({ answer }) => isLocal(answer)).length + 2;

/** Returns a card's exercises in the server's format, without the fields that only the scanner needs. */
const exercisesOf = (card: ScannedCard) =>
  joinAnswers(card.exam.exercises).map(({ itemCount: _count, ...exercise }) => ({
    ...exercise,
    items: exercise.items.map(({ num: _num, numList: _digits, itemScore: _full, answers, ...item }) => ({
      ...item,
      ...(answers && { answers: answers.map(({ total: _total, order: _order, ...answer }) => answer) }),
    })),
  }));

/** Sends diagnostic data about a scanned card, for the developers of the card recogniser. Never rejects. */
function report({ request }: Classroom, { card, student, target }: ScannedAnswers, photo: string) {
  const { classID, itemID, recordID } = target;
  const { eid } = card.cardInfo;
  const attrs = {
    discernVersion: appConf.appVersion.sno,
    scene: sceneOf(target).sceneID,
    examID: eid,
    uid: student.id,
    number: student.number,
    ...(recordID ? { examinationRecordID: recordID } : !itemID && { classID }),
    server: appConf.serverType === 1 ? 2 : 1,
  };
  return Promise.allSettled([
    card.imageList?.length &&
      request.post('discern/save', { _host: 'IAS_HOST', data: { imgList: card.imageList, attrs } }),
    (card.numberFeedback || hasDoubtfulMarks(card)) &&
      request.jsonp('system/submitCardImage', {
        examID: eid,
        uid: student.id,
        recognizerNO: recogniserNumber,
        appNO: appConf.appVersion.sno,
        package: appConf.packageName,
        imageUrl: `<img src = ${photo} />`,
      }),
  ]);
}

const mostRepeats = 8;
const longestAttempts = 30_000;

/**
 * Retries `send` after network errors, up to 8 times or for 30 s. Then it throws a failure of kind `'reply'`, which makes the
 * outbox go on to the next card. If the phone is offline, it rethrows the network error at once, which makes the outbox wait.
 */
async function withRetries<T>(send: () => Promise<T>): Promise<T> {
  const begun = Date.now();
  for (let repeats = 0; ; repeats++) {
    try {
      return await send();
    } catch (error) {
      if (!(error instanceof RequestFailure) || error.kind !== 'transport' || !navigator.onLine) throw error;
      if (repeats === mostRepeats || Date.now() - begun >= longestAttempts)
        throw new RequestFailure('reply', error.reply);
      await wait(500);
    }
  }
}

/** Uploads a card's images, then submits its answers for the pupil. Resolves with the pupil's id. */
export async function sendCard(answers: ScannedAnswers, step: Step): Promise<ID> {
  const { target, student, date } = answers;
  const card = jsonCopy(answers.card);
  const classroom = await getClassroom();
  const { eid, cardnum, currentPage, pageCount } = card.cardInfo;
  const upload = (path: string) => step(path, () => withRetries(() => uploadPicture(classroom.upload, path, eid)));

  for (const fragment of writtenIn(card)) {
    if (isLocal(fragment.answer))
      fragment.answer = `<img src = ${await upload(fragment.answer)} order=${fragment.order} />`;
  }
  const photo = await upload(card.cardPath);
  const submission = {
    exam: { examID: eid, exercises: exercisesOf(card), submit: date, date: Date.now() },
    uid: student.id,
    save: 1,
    ...(target.isPhotographed && { classID: target.classID }),
    ...sceneOf(target),
    examCard: [{ examNo: cardnum, page: currentPage, pageTotal: pageCount, url: photo }],
  };
  const data = JSON.stringify(submission);
  await step('submit', () =>
    withRetries(() => classroom.request.post('sjob/submitExam2', { data }, { recordsArrival: true })),
  );
  void report(classroom, answers, photo).then(() => removeFiles(filesOf(answers.card)));
  return student.id;
}
