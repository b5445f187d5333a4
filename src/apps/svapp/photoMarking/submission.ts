import { $fileTransfer } from '@/device/fileTransfer';
import type { ScannedCard, ScannedItem } from '@/device/plugins/scannedCard';
import { uploadPicture, writtenIn } from '@/features/school/sheetScan/cardFiles';
import { isLocal, isWritten } from '@/features/school/sheetScan/joinAnswers';

/** Uploads the images of written answers in sequence. Resolves with a map from local path to URL. */
export async function uploadAnswers(cards: ScannedCard[]) {
  const addresses = new Map<string, string>();
  for (const { answer } of cards.flatMap(writtenIn)) {
    if (answer && isLocal(answer)) addresses.set(answer, await uploadPicture($fileTransfer.upload, answer));
  }
  return addresses;
}

/** Returns the data to send for one item, wrapped in an array for `flatMap`. The array is empty if the item is unanswered. */
function writeItem(
  { exerciseItemID, type, option, answers = [] }: ScannedItem,
  pictures: Map<string, string>,
): object[] {
  if (!isWritten({ type })) return option.length ? [{ exerciseItemID, type, option: [...option] }] : [];
  const written = answers.map(({ subjectiveID, answer }) => ({
    subjectiveID,
    answer: pictures.has(answer) ? `<img src = ${pictures.get(answer)} />` : answer,
  }));
  return written.length ? [{ exerciseItemID, type, answers: written }] : [];
}

/** Builds the submission from one paper's cards, in order. `date` is the time of the last photo. */
export const writeSubmission = (cards: ScannedCard[], pictures: Map<string, string>, date: number) => ({
  exam: {
    exercises: cards
      .flatMap(({ exam }) => exam.exercises)
      .map(({ exerciseID, type, items }) => ({
        exerciseID,
        type,
        items: items.flatMap((item) => writeItem(item, pictures)),
      })),
    submit: date,
    examID: cards[0]!.cardInfo.eid,
  },
  save: 3,
  sceneID: 0,
});
