import type { ID } from '@/core/requests';
import type { ClassroomAccount } from '@/core/session';

/**
 * What a file is for; it names a folder in the store. "answerExercise": answers,
 * "answerexercisevoice": spoken ones, "tutor", "feedback", "avatar", "qualityGrow",
 * "marevohomework", "marevonotices", "board".
 */
type UploadTag = string;

export interface UploadOptions {
  from?: UploadTag;
  /** The account the file is uploaded for; without it, the signed-in one. */
  userInfo?: Partial<Pick<ClassroomAccount, 'uid' | 'host' | 'ssk' | 'uploadType' | 'outsideHost'>> & { id?: ID };
  uid?: string | number;
  onProgress?: (percent: number) => void;
  /** The paper that the file belongs to. Only the platforms' own upload server receives it. */
  examID?: ID;
}

/** A file on its way to a store: data of the page, or a file of the phone. */
export interface OutgoingFile {
  data?: Blob;
  path: string;
  /** Its own name; empty for data. */
  name: string;
}

/** A store's driver: takes the file and answers with its public address. */
export type Put = (file: OutgoingFile, options: UploadOptions & { uid: string | number }) => Promise<string>;
