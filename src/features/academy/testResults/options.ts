import { featureOptions } from '@/core/featureOptions';
import type { Link } from '@/core/navigation';
import type { ID, RequestService } from '@/core/requests';
import type { Question } from '@/kits/questions/question/question';

/** URL parameters that identify a paper and where it was opened from. The paper's screens pass them on to each other. */
export type PaperParams = Partial<
  Record<
    | 'aeid'
    | 'examID'
    | 'type'
    | 'view'
    | 'title'
    | 'tagID'
    | 'pAeid'
    | 'sceneID'
    | 'taskRecordID'
    | 'subjectID'
    | 'sync'
    | 'teachCourseRecordID',
    string
  >
>;

/** The pupil's score for one written answer. */
interface SelfScore {
  aexid: ID;
  myscore: number;
}

export interface TestAnswersOptions {
  /** Loads a question with the pupil's answer, by `aqid`. If there is no `aqid`, loads the question alone, by `id`. */
  loadQuestion: (wanted: { aqid?: ID; id?: ID; examID?: ID }) => Promise<Question | undefined>;
  /** Returns the request service through which favourite questions are saved. */
  favorites: () => Promise<Pick<RequestService, 'jsonp'>>;
  /** Link to the list of class tests. Going back from a class test's answer card opens this link. */
  classTests?: Link;
  /** Returns the link to a single answer's screen; defaults to `main.stuTestDetail`. */
  detail?: (answer: Record<string, string | number | undefined>) => Link;
  /** Settings for letting the pupil self-score written answers. Omit them if answers are read-only. */
  selfScoring?: {
    /**
     * Warning shown if the pupil leaves or skips self-scoring while answers are unscored. Set
     * it in apps where unscored answers make the report inaccurate.
     */
    warning?: string;
    send: (scores: SelfScore[], paper: PaperParams) => Promise<unknown>;
    /** Returns the link to open once all answers are scored. */
    next: (paper: PaperParams) => Link;
  };
}

export const testAnswersOptions = featureOptions<TestAnswersOptions>();

/** URL parameters of a paper's report. */
export type ReportParams = Partial<
  Record<'answerExamID' | 'type' | 'view' | 'subjectID' | 'title' | 'sceneID' | 'sync' | 'examID', string>
>;

export interface TestReportsOptions {
  /** Opens the study plan that resulted from a review course test. */
  showPlan: () => unknown;
  /** Called on going back from the report of a test that was just taken. */
  leaveNewReport: () => unknown;
  /** Links from a report to further work, for pupils. Omit them if reports are read-only. */
  practice?: {
    /** Returns the link to the answer sheet of a paper or of a knowledge point's practice. */
    sheet: (paper: PaperParams) => Link;
    /** Returns the link to the self-scoring screen. */
    scoring: (paper: PaperParams) => Link;
    /** Link to the list of scanned papers. */
    scans?: Link;
    /** If true, tapping a point in the full list of knowledge points opens its practice, and that screen also lists recommended videos. */
    fromAllPoints?: boolean;
    /** Returns the link to take the same test again. If that is not possible, it shows the pupil why and returns undefined. */
    again?: (report: ReportParams) => Promise<Link | undefined>;
    /** Returns the URL at which other people can view a shared report. */
    shared?: (report: ReportParams) => string;
  };
}

export const testReportsOptions = featureOptions<TestReportsOptions>();
