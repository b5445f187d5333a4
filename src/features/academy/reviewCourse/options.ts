import { featureOptions } from '@/core/featureOptions';
import type { GoOptions, Link } from '@/core/navigation';
import type { ID } from '@/core/requests';
import { PracticeModule } from '@/kits/questions/practice/practiceModule';
import type { CourseSection, StepRequest, StudyStep } from './api';

/** Actions for pupils who work through the course. */
export interface CoursePractice {
  /** Opens one of a section's learning steps. Not used for video steps. */
  openStep: (step: StudyStep, request: StepRequest, how?: GoOptions) => Promise<unknown>;
  /** Starts or resumes a unit's assessment or final test. */
  startTest: (scheduleID: ID, type: number) => Promise<unknown>;
  /** Starts the practice of a section's weak knowledge point. If the point has been practised, opens its report instead. */
  openPoint: (point: { aeid?: ID; scoreRate?: number; reviewRecordID?: ID }) => Promise<unknown>;
  /**
   * Starts the practice of a weak knowledge point found by the unit's final test. If
   * the point is already mastered, opens its report instead.
   */
  openWeakness: (weakness: { aeid?: ID; scoreRate?: number; weaknessID?: ID }) => Promise<unknown>;
  /** Opens the answers listed in a report. `module` is the `PracticeModule`. */
  openAnswers: (
    module: number,
    report: { situation: object[] },
    place: { index: number; type?: ID },
  ) => Promise<unknown>;
}

/** Links to the pupil's screens outside this feature. */
interface CourseWays {
  /**
   * Returns the link to the diagnostic test of a course part (basics or topics). If
   * `isRepeated` is true, links to the retest taken after the study plan.
   */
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
  /** Text put before the next step's name on the button that opens it. If set, that button is also shown on a section's first step. */
  nextStep?: string;
  /** If true, the request for a section's steps includes the pupil's `uid`. */
  namesPupil?: boolean;
  /** The `scheduleType` used in requests about sections; defaults to 2, or to 0 when a report opens 解题微课. */
  sectionSchedule?: number;
  /**
   * Returns the link to open when a unit's section is tapped. If omitted, a practised
   * section opens its report, and any other section its learning steps.
   */
  sectionLink?: (scheduleID: ID, sections: CourseSection[], section: CourseSection) => Link;
  /** Called when the user taps a section that the unit's assessment found weak. To block it, tell the user why and resolve with false. */
  admits?: () => Promise<boolean>;
  /**
   * Actions and links for pupils who work through the course. Omitted for parents, who can only
   * view it. `use` is a composable: screens call it during their setup.
   */
  practice?: { use: () => CoursePractice; ways: CourseWays };
}

export const reviewCourseOptions = featureOptions<ReviewCourseOptions>();
