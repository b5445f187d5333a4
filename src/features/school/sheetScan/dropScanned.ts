import { sameId } from '@/core/requests';
import type { DraftStore } from '@/kits/questions/answering/useAnswers';
import type { ScannedSubmission } from './options';

/**
 * Deletes the scanned questions from the on-screen draft, because the scanned answers replace them. Keeps newer answers.
 * Clears `isHandingIn`, or the answer sheet would take the saved scan for an earlier hand-in that has arrived.
 */
export async function dropScanned(draft: DraftStore, { exam }: ScannedSubmission) {
  const unsent = await draft.read();
  const answers = unsent?.answers.filter(
    ({ id, changedAt }) => changedAt > exam.submit || !exam.exercises.some(({ exerciseID }) => sameId(exerciseID, id)),
  );
  await (answers?.length ? draft.write({ ...unsent!, answers, isHandingIn: false }) : draft.remove());
}
