import type { Link } from '@/core/navigation';
import type { ReplyEnvelope } from '@/core/requests';
import type { Paper, Receipt } from './paper';

export interface SheetState {
  isComplete: boolean;
  /** Remaining whole minutes, if the paper has a time limit. */
  minutesLeft: number;
}

interface Question {
  title?: string;
  body: string;
  ok: string;
  cancel: string;
}

/** Configuration of an answer sheet: where the paper comes from, where the answers go, and which screen follows. */
export interface PaperOptions {
  /** Key of the draft on this device, and of the lock during a hand-in. Must be the same every time this paper is opened. */
  key: string;
  /** Loads the paper. Resolves with undefined if there is none. */
  load: () => Promise<Paper | undefined>;
  /** Extra fields sent with the answers, such as `sceneID` and the id of the task or course that the paper belongs to. */
  fields: Record<string, unknown>;
  /** Posts a submission as JSON text. */
  send: (submission: string) => Promise<ReplyEnvelope>;
  /** Hides the button for reporting mistakes in a question. */
  withoutFeedback?: boolean;
  /** If true, the clock shows the remaining time instead of the time spent. */
  countsDown?: boolean;
  /** Returns the confirmation dialog to show before the hand-in, or undefined to hand in at once. */
  check: (state: SheetState) => Question | undefined;
  /**
   * Configures what happens when the user leaves an unfinished paper:
   * - `offersSaving`: offers to save the answers on the platform.
   * - `ask`: otherwise, returns the confirmation dialog to show. The answers stay on this device.
   * - `next`: the screen to open afterwards. The default is to go back.
   */
  leave:
    | { offersSaving: true; next?: Link }
    | { offersSaving?: false; ask: (state: SheetState) => Question; next?: Link };
  /** Returns the screen to open once the platform has the paper. */
  handedIn: (receipt: Receipt) => Link;
}
