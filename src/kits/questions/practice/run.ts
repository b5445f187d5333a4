import type { Component } from 'vue';
import type { ID } from '@/core/requests';
import type { QuestionAnswer } from '@/kits/questions/answering/answers';
import type { AnswerTools } from '@/kits/questions/answering/answerTools';
import type { UploadPiece } from '@/kits/questions/answering/uploadPieces';
import type { Item, Question } from '@/kits/questions/question/question';

/** One exercise of a practice run. */
export interface RunEntry {
  eid: ID;
  /** Id of the pupil's answer; undefined until the exercise is answered. */
  aqid?: ID;
  /** True if the exercise is answered but the pupil still has to score it. */
  needSelf?: boolean;
  reviewContentID?: ID;
}

/**
 * An exercise of the practice run. A choice question counts as answered as soon as
 * the pupil submits it, before the platform has the answer.
 */
export interface PlayedQuestion extends Question {
  isAnswered: boolean;
}

/** An answered exercise, as sent to the platform. Times are in milliseconds. */
export interface RunAnswer {
  entry: RunEntry;
  question: Question;
  answer: QuestionAnswer;
  /** Timestamp of when the exercise was shown (not of when it was submitted, despite the name). */
  submit: number;
  /** Time since the previous answer. */
  duration: number;
  /**
   * 1 tells the platform that the practice run is finished, 0 that it isn't. Undefined for a
   * last written answer if its self-score will finish the run instead.
   */
  submitExam?: 0 | 1;
}

/**
 * The platform's reply to a submitted answer. `aqid` is the answer's id, and
 * `answer` maps each item id to the id of that item's answer.
 */
interface Receipt {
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
 * A practice run: a series of exercises that the pupil works through one by one. `RunPlayer`
 * displays it. For the academy's practices, `academyRun` creates it.
 */
export interface Run {
  /** Unique key of the run, under which its unsent answers are stored on the device. */
  key: string;
  title: string;
  /** If true, the title omits the exercise's position, such as "（2/5）". */
  hidesPosition?: boolean;
  entries: RunEntry[];
  load: (entry: RunEntry) => Promise<Question | undefined>;
  send: (answer: RunAnswer) => Promise<Receipt>;
  /** Sends the pupil's score for a written item. If omitted, written items aren't scored. */
  appraise?: (appraisal: SelfAppraisal, item: Item) => Promise<unknown>;
  /**
   * Selects the request that tells the platform that the run is finished (`submitExam: 1`):
   * - `'score'` (default): the last exercise's self-score if it is a written exercise, otherwise its answer
   * - `'answer'`: the last exercise's answer
   * - `'both'`: the last exercise's answer and its self-score
   * - `'nothing'`: no request
   */
  closedBy?: 'score' | 'answer' | 'both' | 'nothing';
  /** Number of tries that the pupil has for a question with choices; 1 by default. The last try is submitted even if it is wrong. */
  tries?: number;
  /** If true, the pupil may go on without answering an exercise or item, and without self-scoring. */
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
  ways?: (keyof AnswerTools)[];
  upload?: UploadPiece;
  /** Called when the platform has accepted an answer or a score. */
  answered?: (change: { entry: RunEntry; question: Question; position: number }) => unknown;
  /** Called when the platform has accepted the run's last answer or score. */
  closed?: () => unknown;
  /**
   * Replaces the default back action. `open` is the index of the first unfinished exercise, or undefined if
   * all are done. `finish` waits for the answers to be sent and then calls `end.open`.
   */
  leave?: (progress: { open?: number; finish: () => Promise<unknown> }) => unknown;
  /** Label and action of the button on the last exercise. */
  end: { name: string; open: () => unknown };
  /** Component shown below an answered item's score. It gets the props `question` and `item`. */
  beside?: Component;
}
