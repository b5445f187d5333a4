import { featureOptions } from '@/core/featureOptions';
import type { GoOptions, Link } from '@/core/navigation';
import type { ID } from '@/core/requests';
import { PracticeModule } from '@/kits/questions/practice/practiceModule';
import type { CourseSection, StepRequest, StudyStep } from './api';

/** How a pupil works through the course. */
export interface CoursePractice {
  /** Opens a step that is more than videos. */
  openStep: (step: StudyStep, request: StepRequest, how?: GoOptions) => Promise<unknown>;
  /** Begins a unit's assessment or its closing test, or goes on with it. */
  startTest: (scheduleID: ID, type: number) => Promise<unknown>;
  /** Practises a weak point of a section, or shows the report of that. */
  openPoint: (point: { aeid?: ID; scoreRate?: number; reviewRecordID?: ID }) => Promise<unknown>;
  /** The same for what the closing test of a unit found weak. */
  openWeakness: (weakness: { aeid?: ID; scoreRate?: number; weaknessID?: ID }) => Promise<unknown>;
  /** Shows the answers that a report tells of, by the number of its kind of practice. */
  readAnswers: (module: number, report: { situation: object[] }, place: { index: number; type?: ID }) => Promise<unknown>;
}

/** What pupils find beside the course's own screens. */
interface CourseWays {
  /** Begins the diagnosis of a part, or the one after its plan. */
  diagnosis: (part: { scheduleID?: ID; isRepeated: boolean }) => Link;
  /** Where the written answers of a diagnosis are scored. */
  scoring: (aeid?: ID) => Link;
  plan: (part: { scheduleID?: ID; aeid?: ID; isSprint?: boolean }) => Link;
  wrongQuestions: (scheduleID?: ID) => Link;
}

export interface ReviewCourseOptions {
  /** What results are compared with: the share of users that did worse, or the place among all. */
  comparedBy: 'beatUserRate' | 'siteRank';
  /** The kind of practice that steps are played under; absent: `courseStep`. */
  stepModule?: PracticeModule;
  /** Tells others how a unit's assessment or its closing test went. */
  share?: (type: number, scheduleID: ID, rate: number) => void;
  /** What stands before the next step's name on the button that leads there. Steps then know none before them. */
  nextStep?: string;
  /** Steps of a section are asked for in the pupil's name. */
  namesPupil?: boolean;
  /** The number that sections are kept under; absent: 2. */
  sectionSchedule?: number;
  /** Where a section of a unit opens; absent: its report once it was practised, else its steps. */
  sectionLink?: (scheduleID: ID, sections: CourseSection[], section: CourseSection) => Link;
  /** Whether the weak sections of a report may be opened; who may not is told so. */
  admits?: () => boolean;
  /** Absent for parents, who look on. `use` is called by a screen while that is set up. */
  practice?: { use: () => CoursePractice; ways: CourseWays };
}

export const reviewCourseOptions = featureOptions<ReviewCourseOptions>();
