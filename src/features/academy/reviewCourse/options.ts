import { featureOptions } from '@/core/featureOptions';
import type { GoOptions, Link } from '@/core/navigation';
import type { ID } from '@/core/requests';
import { PracticeModule } from '@/kits/questions/practice/practiceModule';
import type { CourseSection, StepRequest, StudyStep } from './api';

/** Actions for pupils who work through the course. */
export interface CoursePractice {
  /** Opens a step that is not a video step. */
  openStep: (step: StudyStep, request: StepRequest, how?: GoOptions) => Promise<unknown>;
  /** Starts or resumes a unit's assessment or final test. */
  startTest: (scheduleID: ID, type: number) => Promise<unknown>;
  /** Starts the practice of a section's weak point, or opens its report if it has one. */
  openPoint: (point: { aeid?: ID; scoreRate?: number; reviewRecordID?: ID }) => Promise<unknown>;
  /** Like `openPoint`, for a weak point found by the unit's final test. */
  openWeakness: (weakness: { aeid?: ID; scoreRate?: number; weaknessID?: ID }) => Promise<unknown>;
  /** Opens the answers listed in a report. `module` is the `PracticeModule`. */
  readAnswers: (module: number, report: { situation: object[] }, place: { index: number; type?: ID }) => Promise<unknown>;
}

/** Links to the pupil's screens outside this feature. */
interface CourseWays {
  /** Returns the link to a part's diagnostic test; with `isRepeated`, to the retest after the study plan. */
  diagnosis: (part: { scheduleID?: ID; isRepeated: boolean }) => Link;
  /** Returns the link to the self-scoring screen for a diagnostic test's written answers. */
  scoring: (aeid?: ID) => Link;
  plan: (part: { scheduleID?: ID; aeid?: ID; isSprint?: boolean }) => Link;
  wrongQuestions: (scheduleID?: ID) => Link;
}

export interface ReviewCourseOptions {
  /** The comparison shown with a result: the percentage of users beaten, or the rank among all users. */
  comparedBy: 'beatUserRate' | 'siteRank';
  /** The `PracticeModule` of the steps' exercises; defaults to `courseStep`. */
  stepModule?: PracticeModule;
  /** Shares the result of a unit's assessment or final test. */
  share?: (type: number, scheduleID: ID, rate: number) => void;
  /** Prefix for the label of the button to the next step. If set, that button also shows on steps that have no previous step. */
  nextStep?: string;
  /** If true, the request for a section's steps includes the pupil's `uid`. */
  namesPupil?: boolean;
  /** The `scheduleType` used in requests about sections; defaults to 2. */
  sectionSchedule?: number;
  /** Returns the link that a unit's section opens. By default, that is its report if it was practised, else its steps. */
  sectionLink?: (scheduleID: ID, sections: CourseSection[], section: CourseSection) => Link;
  /** Checks whether the user may open weak sections. If not, it must show the user why. */
  admits?: () => boolean;
  /** Omitted for parents, who can only view the course. Screens call `use` during their setup. */
  practice?: { use: () => CoursePractice; ways: CourseWays };
}

export const reviewCourseOptions = featureOptions<ReviewCourseOptions>();
