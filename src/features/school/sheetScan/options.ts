import { featureOptions } from '@/core/featureOptions';
import type { Step } from '@/core/outbox';
import type { ID } from '@/core/requests';
import type { Classroom } from '@/kits/pupil';
import type { AnswerSceneCode } from '@/kits/questions/answering/submission';
import type { JoinedExercise } from './joinAnswers';

/** Scanned answers as they are kept until the pupil hands them in. */
export interface ScannedSubmission {
  exam: { exercises: JoinedExercise[]; submit: number; examID: ID };
  save: 0;
  sceneID: AnswerSceneCode;
  assignmentItemID: ID;
}

export interface SheetScanOptions {
  /** Puts the answers into the pupil's record of the paper; resolves with that record. */
  store: (classroom: Classroom, content: ScannedSubmission, step: Step) => Promise<ID | undefined>;
  /** Printed on the cards beside the options. */
  letters: string;
  /** Marks of double choices can be put right as well. */
  correctsDoubles: boolean;
}

const store: SheetScanOptions['store'] = async (...sheet) => (await import('./storeSheet')).storeSheet(...sheet);

// After H comes K.
export const sheetScanOptions = featureOptions<SheetScanOptions>({ store, letters: 'ABCDEFGHK', correctsDoubles: false });
