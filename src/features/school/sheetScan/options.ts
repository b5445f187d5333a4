import { featureOptions } from '@/core/featureOptions';
import type { ID } from '@/core/requests';
import type { Classroom } from '@/kits/pupil';
import type { AnswerSceneCode } from '@/kits/questions/answering/submission';
import type { JoinedExercise } from './joinAnswers';

/** Request body that saves scanned answers on the server without handing them in. */
export interface ScannedSubmission {
  exam: { exercises: JoinedExercise[]; submit: number; examID: ID };
  save: 0;
  sceneID: AnswerSceneCode;
  assignmentItemID: ID;
}

export interface SheetScanOptions {
  /**
   * Saves the scanned answers on the server, and resolves with the id (`aeid`) of the pupil's answer record. If it sends
   * several requests, it calls `stopIfLeft` before each further one.
   */
  store: (classroom: Classroom, content: ScannedSubmission, stopIfLeft: () => void) => Promise<ID | undefined>;
  /** The option letters printed on the cards. */
  letters: string;
  /** If true, the user can also correct "double choice" items, which have exactly two right options. */
  correctsDoubles: boolean;
}

const store: SheetScanOptions['store'] = async (...sheet) => (await import('./storeSheet')).storeSheet(...sheet);

// The printed cards skip the letters I and J.
export const sheetScanOptions = featureOptions<SheetScanOptions>({
  store,
  letters: 'ABCDEFGHK',
  correctsDoubles: false,
});
