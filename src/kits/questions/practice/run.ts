import type { Component } from 'vue';
import type { ID } from '@/core/requests';
import type { QuestionAnswer } from '@/kits/questions/answering/answers';
import type { PieceTools } from '@/kits/questions/answering/takePiece';
import type { UploadPiece } from '@/kits/questions/answering/uploadPieces';
import type { Item, Question } from '@/kits/questions/question/question';

/** One exercise of a run. */
export interface RunEntry {
  eid: ID;
  /** The pupil's answer; absent until there is one. */
  aqid?: ID;
  /** It is answered, and the pupil has still to score it. */
  needSelf?: boolean;
  reviewContentID?: ID;
}

/** What the platform is told of an answered exercise. Times are in milliseconds. */
export interface RunAnswer {
  entry: RunEntry;
  question: Question;
  answer: QuestionAnswer;
  /** When the exercise was shown. */
  submit: number;
  /** Since the answer before it. */
  duration: number;
  /** 1 closes the run. Absent: the scores that the pupil gives to this answer will. */
  submitExam?: 0 | 1;
}

/** What the platform made of it: the answer's id, and one for each item by the item's own. */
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
 * Exercises to be worked through one by one. Every practice of the apps is such an
 * object, played by `RunPlayer`; `academyRun` makes most of it for the academy's own.
 */
export interface Run {
  /** Tells it from other runs on this device, where its unsent answers are kept. */
  key: string;
  title: string;
  /** The title stands alone, without "（2/5）". */
  hidesPosition?: boolean;
  entries: RunEntry[];
  load: (entry: RunEntry) => Promise<Question | undefined>;
  send: (answer: RunAnswer) => Promise<Receipt>;
  /** Takes the score of a written item; absent: nothing is scored. */
  appraise?: (appraisal: SelfAppraisal, item: Item) => Promise<unknown>;
  /** What closes the run on the platform: the last score where the last exercise is written, always its answer, both of them, or nothing. */
  closedBy?: 'score' | 'answer' | 'both' | 'nothing';
  /** How often choices may be given until they count. */
  tries?: number;
  /** Exercises, items and scores may be left out. */
  maySkip?: boolean;
  /** A choice can be changed until it is handed in by the button. */
  submitsChoices?: boolean;
  /** What its buttons say, and who has answered nothing yet. */
  words?: typeof usualWords;
  /** No clock beside the buttons. */
  hidesClock?: boolean;
  /** What the clock begins with, in milliseconds. */
  spend?: number;
  favour?: (entry: RunEntry, isFavorite: boolean) => Promise<unknown>;
  /** How written answers may be given; absent: in every way. */
  ways?: (keyof PieceTools)[];
  upload?: UploadPiece;
  /** The platform has an answer, or a score for one. */
  answered?: (change: { entry: RunEntry; question: Question; position: number }) => unknown;
  /** The platform has all of it. */
  closed?: () => unknown;
  /** Takes the place of a step back. `open` is the place of the first exercise that is not done; absent once all are, when `finish` does what the last button does. */
  leave?: (progress: { open?: number; finish: () => Promise<unknown> }) => unknown;
  /** The last button, and where it leads. */
  end: { name: string; open: () => unknown };
  /** Stands below an answered item's score, with `question` and `item` as its properties. */
  beside?: Component;
}
