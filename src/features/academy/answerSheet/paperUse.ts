import type { Link } from '@/core/navigation';
import type { ReplyEnvelope } from '@/core/requests';
import type { Paper, Receipt } from './paper';

export interface SheetState {
  isComplete: boolean;
  /** Whole minutes, of a paper whose time is limited. */
  minutesLeft: number;
}

interface Question {
  title?: string;
  body: string;
  ok: string;
  cancel: string;
}

/** What a paper is answered for: where it comes from, where the answers go, and what follows. */
export interface PaperUse {
  /** Names the answers kept on this device: the same whenever this paper is opened. */
  key: string;
  /** Nothing where there is no such paper. */
  load: () => Promise<Paper | undefined>;
  /** What the platform is told beside the answers: the scene, and what they belong to. */
  fields: Record<string, unknown>;
  /** Posts a submission as JSON text. */
  send: (submission: string) => Promise<ReplyEnvelope>;
  /** Mistakes in its questions cannot be reported. */
  withoutFeedback?: boolean;
  /** The clock shows what is left of the paper's time, not the time spent. */
  countsDown?: boolean;
  /** What is asked before the paper is handed in; nothing hands it in at once. */
  check: (state: SheetState) => Question | undefined;
  /**
   * How a paper in progress is left. Where the platform can keep it, that is offered;
   * elsewhere the answers stay on this device. `next` is a step back without it.
   */
  leave:
    | { offersSaving: true; next?: Link }
    | { offersSaving?: false; ask: (state: SheetState) => Question; next?: Link };
  /** Where it leads when the platform has the paper. */
  handedIn: (receipt: Receipt) => Link;
}
