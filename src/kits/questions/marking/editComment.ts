import { useOverlays } from '@/core/overlays';
import type { ID } from '@/core/requests';
import type { UploadPiece } from '@/kits/questions/answering/uploadPieces';

export interface CommentedAnswer {
  /** As markup. */
  answer: string;
  comment: string;
}

interface Options extends CommentedAnswer {
  /** Which answer it is: what is being typed waits for it. */
  id?: ID;
  upload: UploadPiece;
  /** Sends both; the answer is a new one only where its pictures were drawn on. The editor stays until it succeeds. */
  send: (commented: CommentedAnswer) => Promise<unknown>;
}

/** Lets a teacher comment on an answer. Resolves with both as they are now, or with nothing when nothing was saved. */
export const editComment = (options: Options) =>
  useOverlays().open(() => import('./CommentEditor.vue'), { ...options });
