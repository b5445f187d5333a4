import type { ID } from '@/core/requests';
import type { ClassroomAccount } from '@/core/session';

/**
 * Purpose of a file, used as a folder name in the store: "answerExercise" (answers), "answerexercisevoice" (spoken
 * answers), "tutor", "feedback", "avatar", "qualityGrow", "marevohomework", "marevonotices", "board".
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

/** A file to upload: a Blob in `data`, or a file on the phone at `path`. */
export interface OutgoingFile {
  data?: Blob;
  path: string;
  /** The file's name; empty for a Blob. */
  name: string;
}

/** A store's driver: uploads the file and resolves with its public URL. */
export type Put = (file: OutgoingFile, options: UploadOptions & { uid: string | number }) => Promise<string>;
