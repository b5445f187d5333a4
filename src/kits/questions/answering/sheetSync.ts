import { RequestFailure } from '@/core/requests';
import { withTimeout } from '@/core/wait';
import type { Question } from '@/kits/questions/question/question';
import { piecesToUpload, type QuestionAnswer } from './answers';
import { askUnchecked, chooseAnswers } from './chooseAnswers';
import { handIn } from './handIn';
import { beginVisit } from './beginVisit';
import { uploadPieces, type UploadPiece } from './uploadPieces';
import type { Draft, useAnswers } from './useAnswers';

/** Upload timeouts in milliseconds. A slower upload continues in the background, but the save or hand-in stops waiting for it. */
const longestUpload = { save: 15_000, handIn: 60_000 };

/** The answers to send in a save or hand-in. `used` is the time spent on the paper, in milliseconds. */
export interface Work {
  answers: QuestionAnswer[];
  /** True if the question's answer has changed since the platform last accepted the answers. */
  isChanged: (index: number) => boolean;
  used: number;
}

/** Changes to the paper on the platform since the sheet was opened. */
export interface RemoteChanges<Receipt> {
  /** Set if the paper is already handed in: by another device, or by this one in a request whose reply was lost. */
  handedIn?: Receipt;
  /** The questions with the answers that the platform has now, each with its index in the paper. */
  questions?: Iterable<readonly [index: number, question: Question]>;
  /** True if answers from other devices could not be checked; the user then decides whether to hand in anyway. */
  isUnchecked?: boolean;
}

/**
 * The platform-specific requests of an answer sheet. `save` and `post` must serialise the
 * answers before their first `await`, because the user may go on editing them.
 */
export interface SheetPlatform<Receipt, Outcome> {
  /**
   * Loads the paper's current state from the platform. Called before each save or
   * hand-in, because another device may have worked on the paper.
   */
  loadChanges?: (isChanged: Work['isChanged'], isHandIn?: boolean) => Promise<RemoteChanges<Receipt>>;
  /** Saves the answers on the platform for a later visit. If omitted, they stay on this device until the hand-in. */
  save?: (work: Work) => Promise<unknown>;
  /** Hands the answers in. */
  post: (work: Work) => Promise<Receipt>;
  /** If true, a failed hand-in is not retried automatically. For platforms that can't report whether a hand-in arrived. */
  isPostedOnce?: boolean;
  /** Checks whether the platform has stored the hand-in yet. If omitted, the receipt counts as confirmation. */
  isStored?: (receipt: Receipt) => Promise<boolean>;
  /** Converts the receipt (the result of `post`) into the outcome that is passed to `SheetOptions.handedIn`. */
  outcome: (receipt: Receipt) => Outcome;
}

export interface SyncOptions {
  /** Unique key of the pupil's answer record. If the same record is opened twice, only the answer sheet that was opened last saves. */
  record: string;
  /** The draft that an earlier visit left on this device. */
  draft?: Draft;
  /** If true, the draft is flagged `isHandingIn` during a hand-in, so that the next visit can check whether the hand-in arrived. */
  marksHandIn?: boolean;
  /** Returns the time spent on the paper so far, in milliseconds. */
  used: () => number;
  upload: UploadPiece;
  /** Returns true once the time is up. The paper is then handed in even if some files failed to upload. */
  isTimeUp?: () => boolean;
}

/** A paper that the platform has. */
export interface HandedIn<Receipt> {
  receipt: Receipt;
  /** True if it lacks the present answers: another device handed it in, or this one did before they were changed. */
  isElsewhere: boolean;
}

/** Thrown by `submit` if some files could not be uploaded. */
export class FilesLeftBehind extends Error {}

/** The answer records that this device has handed in since the app was started, or may have, because only the reply was lost. */
const handedInHere = new Set<string>();

/** Saves and hands in the answers of a paper, after merging what other devices have sent. It knows nothing of the screen. */
export function createSheetSync<Receipt, Outcome>(
  platform: SheetPlatform<Receipt, Outcome>,
  { record, draft, marksHandIn, used, upload, isTimeUp = () => false }: SyncOptions,
  { answers, changes, isChanged, rivals, compare, settle, sending, keep }: ReturnType<typeof useAnswers>,
) {
  const { inTurn, isLatest } = beginVisit(record);
  const uploadRest = () => uploadPieces(piecesToUpload(answers), upload);
  const work = (): Work => ({ answers, isChanged, used: used() });

  /**
   * The value of `changes` at the last hand-in that has reached the platform, or may have although its reply
   * was lost. Undefined if there is none.
   */
  let handedInChanges = draft?.isHandingIn ? changes.value : undefined;

  function noteHandIn(sentChanges: number) {
    handedInChanges = sentChanges;
    handedInHere.add(record);
  }

  let choosing: Promise<unknown> | undefined;

  /**
   * Asks the user which answers to keep if another device has conflicting ones. Throws if
   * the user dismisses the dialog. Concurrent calls share one dialog.
   */
  async function resolveConflicts() {
    if (!rivals.size) return;
    choosing ??= chooseAnswers(rivals)
      .then((choice) => choice && settle(choice))
      .finally(() => {
        choosing = undefined;
      });
    await choosing;
    if (rivals.size) throw new RequestFailure('silent');
  }

  /** How often a hand-in failed to load the changes. */
  let failedLooks = 0;

  /** Merges changes from other devices, unless the paper is already handed in. */
  async function catchUp(isHandIn = false): Promise<{ handedIn?: HandedIn<Receipt>; isUnchecked?: boolean }> {
    const loading = platform.loadChanges?.(isChanged, isHandIn).catch((error): RemoteChanges<Receipt> => {
      // If this fails for the second time, don't let it block the hand-in: the user decides. But if an earlier hand-in may
      // have arrived, insist on the check, because another one could replace it. Hand-ins of earlier visits don't count if the
      // paper is being redone (then `marksHandIn` is false), or if the platform keeps each attempt, as the academy does.
      const mayReplace =
        handedInChanges !== undefined || (marksHandIn && !platform.isPostedOnce && handedInHere.has(record));
      const mayAsk = isHandIn && !mayReplace && navigator.onLine && ++failedLooks > 1;
      if (!mayAsk) throw error;
      return { isUnchecked: true };
    });
    const { handedIn, questions = [], isUnchecked } = (await loading) ?? {};
    if (handedIn !== undefined)
      return { handedIn: { receipt: handedIn, isElsewhere: changes.value !== handedInChanges } };
    for (const [index, question] of questions) compare(index, question);
    return { isUnchecked };
  }

  /**
   * Saves the answers on the platform. Resolves with what came of it: the paper, if it is already handed in; `'conflict'`,
   * if the user must first choose between answers; or `'nothing sent'`, if the platform or a later visit does the saving.
   */
  async function save(): Promise<'saved' | 'conflict' | 'nothing sent' | HandedIn<Receipt>> {
    // Files that can't be uploaded now stay on the device and are retried with the next save.
    await withTimeout(longestUpload.save, uploadRest()).catch(() => {});
    return inTurn(async () => {
      if (!platform.save || !isLatest()) return 'nothing sent';
      const { handedIn, isUnchecked } = await catchUp();
      // Ask again, because a later visit may have begun meanwhile.
      if (!isLatest()) return 'nothing sent';
      if (handedIn) return handedIn;
      if (isUnchecked) throw new RequestFailure('transport');
      if (rivals.size) return 'conflict';
      const accept = sending();
      const sent = platform.save(work());
      void keep();
      await sent;
      if (isLatest()) void accept();
      return 'saved';
    });
  }

  /** True if a hand-in that failed with this error may have arrived, because perhaps only the reply was lost. */
  const mayHaveArrived = (error: unknown) =>
    error instanceof RequestFailure && error.kind === (platform.isPostedOnce ? 'silent' : 'transport');

  /** True once the user has agreed to this hand-in without the check, so that an automatic retry doesn't ask again. */
  let mayGoUnchecked = false;

  async function post(): Promise<HandedIn<Receipt>> {
    const { handedIn, isUnchecked } = await catchUp(true);
    if (handedIn) return handedIn;
    await resolveConflicts();
    if (isUnchecked) mayGoUnchecked ||= await askUnchecked();
    if (isUnchecked && !mayGoUnchecked) throw new RequestFailure('silent');
    sending();
    const sent = platform.post(work());
    const sentChanges = changes.value;
    // Write the draft now, because the app may be closed before the reply arrives.
    void keep({ isHandingIn: marksHandIn });
    const receipt = await sent.catch((error) => {
      if (mayHaveArrived(error)) noteHandIn(sentChanges);
      throw error;
    });
    // The platform may take minutes to confirm the hand-in, and the user may submit again meanwhile.
    noteHandIn(sentChanges);
    return { receipt, isElsewhere: false };
  }

  /** Hands the paper in. Resolves with undefined if the platform doesn't confirm it in time. */
  async function submit({ withoutFiles = false } = {}): Promise<HandedIn<Receipt> | undefined> {
    mayGoUnchecked = false;
    try {
      if (!withoutFiles) {
        await withTimeout(longestUpload.handIn, uploadRest()).catch(() => {
          if (!isTimeUp()) throw new FilesLeftBehind();
        });
      }
      const postInTurn = () => inTurn(post);
      return await (platform.isPostedOnce
        ? postInTurn()
        : handIn(postInTurn, platform.isStored && (({ receipt }) => platform.isStored!(receipt))));
    } catch (error) {
      // `changes` alone can't tell this, because an upload may have ended meanwhile.
      const isUnsure = platform.isPostedOnce && mayHaveArrived(error);
      // The hand-in certainly didn't arrive: clear the draft's `isHandingIn` flag, so that the next visit doesn't have to check.
      if (!isUnsure && changes.value !== handedInChanges) void keep();
      throw error;
    }
  }

  return { save, submit, resolveConflicts, isLatest };
}
