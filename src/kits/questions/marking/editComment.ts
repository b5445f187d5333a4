import { useOverlays } from '@/core/overlays';
import type { ID } from '@/core/requests';
import type { UploadPiece } from '@/kits/questions/answering/uploadPieces';

export interface CommentedAnswer {
  /** The pupil's answer, as HTML. */
  answer: string;
  comment: string;
}

interface Options extends CommentedAnswer {
  /** Id of the answer; the draft of the typed text is stored under it. */
  id?: ID;
  upload: UploadPiece;
  /**
   * Sends the comment and the pupil's answer. The answer has changed only if the teacher
   * drew on its images. The editor stays open until this succeeds.
   */
  send: (commented: CommentedAnswer) => Promise<unknown>;
}

/** Lets a teacher comment on an answer. Resolves with the saved answer and comment, or undefined if nothing was saved. */
export const editComment = (options: Options) =>
  useOverlays().open(() => import('./CommentEditor.vue'), { ...options });
