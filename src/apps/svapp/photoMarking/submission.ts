import { $fileTransfer } from '@/device/fileTransfer';
import { encodeAddress } from '@/device/files/transfer';
import type { ScannedCard, ScannedItem } from '@/device/plugins/scannedCard';
import { uploaded } from '@/features/sheetScan/cardFiles';
import { isLocal, isWritten } from '@/features/sheetScan/joinAnswers';

const writtenIn = (cards: ScannedCard[]) =>
  cards.flatMap(({ exam }) => exam.exercises).flatMap(({ items }) => items.filter(isWritten)).flatMap(({ answers }) => answers ?? []);

/** Puts the pictures of written answers where the platform sees them, one after the other. What has arrived is not sent again. */
export async function uploadAnswers(cards: ScannedCard[]) {
  for (const { answer } of writtenIn(cards)) {
    if (!answer || !isLocal(answer) || uploaded.has(answer)) continue;
    uploaded.set(answer, encodeAddress(await $fileTransfer.upload(answer, { from: 'answerExercise' })));
  }
}

const pictureOf = (answer: string) => (uploaded.has(answer) ? `<img src = ${uploaded.get(answer)} />` : answer);

/** Nothing for an item that was left open. */
function writeItem({ exerciseItemID, type, option, answers = [] }: ScannedItem): object[] {
  if (!isWritten({ type })) return option.length ? [{ exerciseItemID, type, option: [...option] }] : [];
  return answers.length ? [{ exerciseItemID, type, answers: answers.map(({ subjectiveID, answer }) => ({ subjectiveID, answer: pictureOf(answer) })) }] : [];
}

/** The cards of one paper, in order, as the platform takes them. `date` is that of the last photo. */
export const writeSubmission = (cards: ScannedCard[], date: number) => ({
  exam: {
    exercises: cards.flatMap(({ exam }) => exam.exercises).map(({ exerciseID, type, items }) => ({ exerciseID, type, items: items.flatMap(writeItem) })),
    submit: date,
    examID: cards[0]!.cardInfo.eid,
  },
  save: 3,
  sceneID: 0,
});
