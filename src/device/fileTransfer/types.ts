import type { ID } from '@/core/requests';
import type { ClassroomAccount } from '@/core/session';

/**
 * Purpose of a file, used as a folder name in the store: "answerExercise" (answers), "answerexercisevoice" (spoken
 * answers), "tutor", "feedback", "avatar", "qualityGrow", "marevohomework", "marevonotices", "board".
 */
type UploadTag = string;

export interface UploadOptions {
  from?: UploadTag;
  /** The account for which the file is uploaded. Defaults to the signed-in account. */
  userInfo?: Partial<Pick<ClassroomAccount, 'uid' | 'host' | 'ssk' | 'uploadType' | 'outsideHost'>> & { id?: ID };
  uid?: string | number;
  onProgress?: (percent: number) => void;
  /** Id of the paper that the file belongs to. Sent only to the platforms' own upload server. */
  examID?: ID;
}

/** A file to upload: a Blob in `data`, or a file on the phone at `path`. */
export interface OutgoingFile {
  data?: Blob;
  path: string;
  /** The file's name; empty for a Blob. */
  name: string;
}

/** Uploads a file to one kind of store and resolves with the file's public URL. */
export type Put = (file: OutgoingFile, options: UploadOptions & { uid: string | number }) => Promise<string>;
