import type { Component } from 'vue';
import type { ID } from '@/core/requests';
import type { QuestionAnswer } from '@/kits/questions/answering/answers';
import type { PieceTools } from '@/kits/questions/answering/takePiece';
import type { UploadPiece } from '@/kits/questions/answering/uploadPieces';
import type { Item, Question } from '@/kits/questions/question/question';

/** One exercise of a run. */
export interface RunEntry {
  eid: ID;
  /** Id of the pupil's answer; undefined until the exercise is answered. */
  aqid?: ID;
  /** True if the exercise is answered but the pupil still has to score it. */
  needSelf?: boolean;
  reviewContentID?: ID;
}

/** An answered exercise, as sent to the platform. Times are in milliseconds. */
export interface RunAnswer {
  entry: RunEntry;
  question: Question;
  answer: QuestionAnswer;
  /** Timestamp of when the exercise was shown. */
  submit: number;
  /** Time since the previous answer. */
  duration: number;
  /** 1 closes the run. Undefined if the pupil's score for this answer will close it instead. */
  submitExam?: 0 | 1;
}

/** The platform's reply to an answer: the answer's id, and the id of each item's answer by item id. */
export interface Receipt {
  aqid?: ID;
  answer: Record<string, ID | undefined>;
}

/** The pupil's score for a written item. */
export interface SelfAppraisal {
  aexid: ID;
  myScore: number;
  /** The scoring points that were ticked. */
  points: { id?: ID; score: number }[];
  submitExam?: 1;
}

export const usualWords = { submit: '提交答案', next: '下一题', unanswered: '还没完成答题，请先作答' };

/**
 * A series of exercises that the pupil works through one by one. Every practice is a `Run`, played
 * by `RunPlayer`; `academyRun` builds most of it for the academy's practices.
 */
export interface Run {
  /** Unique key of the run, under which its unsent answers are stored on the device. */
  key: string;
  title: string;
  /** Shows the title without the position, "（2/5）". */
  hidesPosition?: boolean;
  entries: RunEntry[];
  load: (entry: RunEntry) => Promise<Question | undefined>;
  send: (answer: RunAnswer) => Promise<Receipt>;
  /** Sends the pupil's score for a written item. If omitted, written items aren't scored. */
  appraise?: (appraisal: SelfAppraisal, item: Item) => Promise<unknown>;
  /**
   * Decides which request closes the run on the platform:
   * - `'score'` (default): the last exercise's score if it is a written one, otherwise its answer
   * - `'answer'`: always the last answer
   * - `'both'`: the last answer and its score
   * - `'nothing'`: no request
   */
  closedBy?: 'score' | 'answer' | 'both' | 'nothing';
  /** Number of tries for a choice; the last try counts even if it is wrong. */
  tries?: number;
  /** Lets the pupil skip exercises, items and scores. */
  maySkip?: boolean;
  /** Lets the pupil change a choice until it is submitted with the button. */
  submitsChoices?: boolean;
  /** The button labels, and the toast shown if the exercise is still unanswered. */
  words?: typeof usualWords;
  /** Hides the stopwatch beside the buttons. */
  hidesClock?: boolean;
  /** Initial value of the stopwatch, in milliseconds. */
  spend?: number;
  favour?: (entry: RunEntry, isFavorite: boolean) => Promise<unknown>;
  /** The input tools allowed for written answers; all of them by default. */
  ways?: (keyof PieceTools)[];
  upload?: UploadPiece;
  /** Called when the platform has accepted an answer or a score. */
  answered?: (change: { entry: RunEntry; question: Question; position: number }) => unknown;
  /** Called when the platform has accepted the run's last answer or score. */
  closed?: () => unknown;
  /**
   * Replaces the default back action. `open` is the index of the first unfinished exercise, or
   * undefined if all are done; `finish` does the same as the last button.
   */
  leave?: (progress: { open?: number; finish: () => Promise<unknown> }) => unknown;
  /** Label and action of the button on the last exercise. */
  end: { name: string; open: () => unknown };
  /** Component shown below an answered item's score. It gets the props `question` and `item`. */
  beside?: Component;
}
