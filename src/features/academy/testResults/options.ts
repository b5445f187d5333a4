import { featureOptions } from '@/core/featureOptions';
import type { Link } from '@/core/navigation';
import type { ID, RequestService } from '@/core/requests';
import type { Question } from '@/kits/questions/question/question';

/** What a paper was answered for, as its screens hand it on in their addresses. */
export type PaperParams = Partial<Record<
  'aeid' | 'examID' | 'type' | 'view' | 'title' | 'tagID' | 'pAeid' | 'sceneID' | 'taskRecordID' | 'subjectID' | 'sync' | 'teachCourseRecordID', string
>>;

/** The pupil's score for one written answer. */
export interface SelfScore {
  aexid: ID;
  myscore: number;
}

export interface TestAnswersOptions {
  /** A question with its answer, or as it stands in the paper where there is none. */
  loadQuestion: (wanted: { aqid?: ID; id?: ID; examID?: ID }) => Promise<Question | undefined>;
  /** Keeps the favourite questions. */
  favorites: () => Promise<Pick<RequestService, 'jsonp'>>;
  /** The list that the answers to a class test lead back to. */
  classTests?: Link;
  /** Where a single answer is shown, where that is a place of its own. */
  detail?: (answer: Record<string, string | number | undefined>) => Link;
  /** Absent where answers are only looked at. */
  selfScoring?: {
    /** Asked of whoever leaves or skips the scoring, where the report suffers from it. */
    warning?: string;
    send: (scores: SelfScore[], paper: PaperParams) => Promise<unknown>;
    /** Where it leads once nothing waits for a score. */
    next: (paper: PaperParams) => Link;
  };
}

export const testAnswersOptions = featureOptions<TestAnswersOptions>();

/** What the address of a paper's report tells. */
export type ReportParams = Partial<Record<'answerExamID' | 'type' | 'view' | 'subjectID' | 'title' | 'sceneID' | 'sync' | 'examID', string>>;

export interface TestReportsOptions {
  /** Shows the plan that a test of the review course has led to. */
  showPlan: () => unknown;
  /** Where back leads from the report of a test that has just been taken. */
  leaveNewReport: () => unknown;
  /** Where pupils go on from a report; absent where reports are only looked at. */
  practice?: {
    /** The sheet of a paper, or of the practice of a knowledge point. */
    sheet: (paper: PaperParams) => Link;
    /** Where written answers get their scores. */
    scoring: (paper: PaperParams) => Link;
    /** Where scanned papers are listed. */
    scans?: Link;
    /** The list of all knowledge points also leads to their practice and videos. */
    fromAllPoints?: boolean;
    /** The sheet of the same test, to take it once more; nothing when it cannot be had and the pupil knows why. */
    again?: (report: ReportParams) => Promise<Link | undefined>;
    /** Where others see a report that the pupil sends them. */
    shared?: (report: ReportParams) => string;
  };
}

export const testReportsOptions = featureOptions<TestReportsOptions>();
