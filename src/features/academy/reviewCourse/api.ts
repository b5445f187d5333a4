import {
  anything,
  dataOf,
  flag,
  id,
  listOf,
  maybe,
  maybeId,
  maybeNumber,
  maybeText,
  number,
  RequestFailure,
  shape,
  text,
  type Clean,
  type ID,
  type RequestOptions,
  type Shape,
} from '@/core/requests';
import { pupil } from '@/kits/pupil';
import { PracticeModule } from '@/kits/questions/practice/practiceModule';
import { reportRetries } from '@/kits/resources/reportRetries';
import { reviewCourseOptions } from './options';

/** The stages of a unit: the opening assessment, practice of the weak sections (`consolidation`), and the final test (`synthesis`). */
export enum StageType {
  assessment = 1,
  consolidation = 2,
  synthesis = 5,
}

/** Mastery status of a section or knowledge point. */
export enum Mastery {
  open,
  mastered,
  running,
}

const practice = shape({
  scheduleID: maybeId,
  scheduleName: text,
  name: text,
  status: number,
  currentType: number,
  curMod: number,
  aeid: maybeId,
  tagID: maybeId,
});
export type LatestPractice = Clean<typeof practice>;
export const latestPractice = maybe(practice);

export const unitList = shape({
  /** The pupil's progress through the units, in percent. */
  progress: number,
  survey: shape({ tagPass: number, schedulePass: number, scheduleTotal: number }),
  latestPractice,
  chapterList: listOf(shape({ scheduleID: id, title: text, status: number, isFinish: maybeNumber, isFree: flag })),
});
export type UnitList = Clean<typeof unitList>;

export const courseSection = shape({
  tagID: id,
  title: text,
  status: maybeNumber,
  curMod: number,
  aeid: maybeId,
  scoreRate: maybeNumber,
});
export type CourseSection = Clean<typeof courseSection>;

const stage = shape({
  type: number,
  /** The stage's status: 0 locked, 1 done, 2 ready to start, 3 not needed. Only the consolidation stage can have status 3. */
  typeStatus: number,
  scoreRate: number,
  rank: number,
  aeid: maybeId,
  list: listOf(courseSection),
  /** Id of the stage's paper, also used for printing it. */
  eid: maybeId,
});
export type Stage = Clean<typeof stage>;

export const unitPage = shape({
  title: text,
  task: shape({ title: text, scheduleID: maybeId, situation: listOf(stage) }),
});
export type UnitPage = Clean<typeof unitPage>;

export const topicPage = shape({ name: text, childTags: listOf(shape({ id, name: text, status: number })) });
export type TopicPage = Clean<typeof topicPage>;

const neighbour = shape({ type: number, title: text, status: number });
export type NextStep = Clean<typeof neighbour>;

const video = shape({ title: text, url: text, duration: maybeNumber, reviewScheID: maybeId });
export type StepVideo = Clean<typeof video>;

/** Values of a step's `content.type`: exercises to do, or answers to read. */
export enum StepContent {
  exercises = 1,
  answers = 3,
}

export const studyStep = shape({
  type: number,
  tagID: id,
  scheduleType: maybeNumber,
  scheduleID: maybeId,
  taskScheduleID: maybeId,
  currentType: shape({ title: text }),
  prevType: maybe(neighbour),
  nextType: maybe(neighbour),
  content: shape({
    type: number,
    weike: maybe(video),
    relateWeike: listOf(video),
    exercise: anything,
    /** The pages of a knowledge review, each with images or text. */
    review: listOf(shape({ title: maybeText, text: maybeText, url: listOf(text) })),
  }),
});
export type StudyStep = Clean<typeof studyStep>;

/** Data passed to `VideoStepScreen` in its URL. */
export const videoStep = shape({
  title: text,
  tagID: id,
  scheduleType: maybeNumber,
  videoList: listOf(video),
  btnName: text,
  nextType: maybe(neighbour),
  taskScheduleID: maybeId,
});

/** A report's exercises. `aqid` is the id of the pupil's answer. `right` is the result: 1 right, 0 or 3 wrong, 4 half right. */
const marks = listOf(shape({ right: maybeNumber, eid: maybeId, id: maybeId, aqid: maybeId }));
const answered = { examID: maybeId, aeid: maybeId, situation: marks };

/** A weak knowledge point's score rate. An empty one means that the point was never practised, so it is 0; only a missing one is unknown. */
const practisedRate: Shape<number | undefined, number | string> = (value) =>
  value === undefined ? undefined : number(value);

/** Fields of a weak knowledge point in a report. */
const weakness = { title: text, scoreRate: practisedRate, aeid: maybeId };
const compared = { scoreRate: number, rank: number, beatUserRate: maybeNumber, siteRank: number };

export const practiceReport = shape({
  /** `type` is the step's `StepType`. `duration` is the time spent on the practice, in seconds. */
  type: number,
  tagID: id,
  scoreRate: maybeNumber,
  duration: maybeNumber,
  score: maybeNumber,
  ...answered,
  nextType: maybe(neighbour),
});
export type PracticeReport = Clean<typeof practiceReport>;

export const sectionPage = shape({
  title: text,
  header: shape(compared),
  weakPoint: maybe(listOf(shape({ ...weakness, reviewRecordID: maybeId }))),
  /** Display text that says where the section is in the course. */
  page: maybeText,
  menu: listOf(
    shape({ type: number, status: number, subTitle: text, title: text, description: maybeText, scoreRate: number }),
  ),
});
export type SectionPage = Clean<typeof sectionPage>;

export const assessmentReport = shape({
  ...compared,
  right: maybeNumber,
  wrong: maybeNumber,
  ...answered,
  weak: maybe(listOf(courseSection)),
  /** The unit's final test, if it was taken. */
  synthesis: maybe(shape({ scoreRate: maybeNumber, aeid: maybeId })),
});
export type AssessmentReport = Clean<typeof assessmentReport>;

export const synthesisReport = shape({
  ...compared,
  /** Rating of the unit's opening assessment. */
  accessRank: number,
  isFinish: maybeNumber,
  right: maybeNumber,
  halfRight: number,
  wrong: maybeNumber,
  ...answered,
  weaknesses: maybe(listOf(shape({ ...weakness, weaknessID: maybeId }))),
  /** The unit's weak sections. Sent instead of `weaknesses` to apps that have no practice of single knowledge points. */
  weak: maybe(listOf(courseSection)),
});
export type SynthesisReport = Clean<typeof synthesisReport>;

const ask = (route: string, params: object, options?: RequestOptions) =>
  pupil.request.jsonp(route, { ...params }, options);
const askReview = (action: string, params: object, options?: RequestOptions) =>
  ask(`totalReview/${action}`, { _host: 'RA_HOST', ...params }, options);

export const getUnits = async (scheduleID?: ID) => dataOf(unitList, await ask('task/index', { scheduleID }));
/** Loads a unit. If `scheduleID` is omitted, loads the pupil's current unit. */
export const getUnit = async (scheduleID?: ID) => dataOf(unitPage, await ask('task/page', { scheduleID }));
/** The failure to throw if the reply that should tell whether a practice is finished is empty, because beginning it could replace its result. */
export const notFound = () => new RequestFailure('reply', { msg: '没有找到这项练习' });

/** Loads a unit's stage before its practice begins. Rejects if the unit has no stages, which svapp's platform omits once all is finished. */
export async function getStage(scheduleID: ID, type: number) {
  const stages = (await getUnit(scheduleID)).task.situation;
  if (!stages.length) throw notFound();
  return stages.find((stage) => stage.type === type);
}
export const getTopics = async (tagID?: ID) =>
  dataOf(topicPage, await askReview('getSprintTags', { tagID, isCourseSprint: 1 }));
/** Returns the `scheduleType` that this app uses in requests about sections. */
export const sectionSchedule = () => String(reviewCourseOptions.chosen.sectionSchedule ?? 2);
/** Loads a section with its learning steps. If a unit's `scheduleID` is given, the progress is the one within that unit. */
export const getSection = async (tagID?: ID, scheduleType: ID = sectionSchedule(), scheduleID?: ID) =>
  dataOf(
    maybe(sectionPage),
    await askReview('situation', {
      ...(reviewCourseOptions.chosen.namesPupil && { uid: pupil.accountID }),
      tagID,
      scheduleType,
      scheduleID,
    }),
  );

export interface StepRequest {
  tagID?: ID;
  /** A `StepType`; an empty string requests the section's current step. */
  type?: ID;
  scheduleType?: ID;
  taskScheduleID?: ID;
  isCourseSprint?: boolean;
}

export const getStep = async ({ tagID, type, scheduleType, taskScheduleID, isCourseSprint }: StepRequest) =>
  dataOf(
    studyStep,
    await askReview('study', {
      tagID,
      type: type === '' ? type : Number(type) || 2,
      scheduleType,
      taskScheduleID: taskScheduleID ?? null,
      test: 1,
      ...(isCourseSprint && { isCourseSprint: 1 }),
    }),
  );

/** Returns the `PracticeModule` code under which this app practises the review course's steps. */
export const coursePracticeModule = () => reviewCourseOptions.chosen.stepModule ?? PracticeModule.courseStep;
const reportRoutes: Record<string, string> = {
  [PracticeModule.checkAndFill]: 'assess/prase',
  [PracticeModule.unit]: 'task/prase',
};

export async function getPracticeReport(
  module: string | undefined,
  { tagID, ...step }: { tagID?: ID; type?: ID; scheduleType?: ID },
) {
  const reply =
    Number(module) === coursePracticeModule()
      ? await askReview('prase', { tagID, ...step })
      : await ask(reportRoutes[module ?? ''] ?? 'passer/prase', { aeid: tagID });
  return dataOf(practiceReport, reply);
}

export const getAssessmentReport = async (scheduleID?: ID, aeid?: ID) =>
  dataOf(maybe(assessmentReport), await ask('task/profileReport', { scheduleID, aeid }));
export const getSynthesisReport = async (scheduleID?: ID, aeid?: ID) =>
  dataOf(maybe(synthesisReport), await ask('task/synthesisReport', { scheduleID, aeid }));

export const pointReport = maybe(
  shape({
    title: text,
    scoreRate: number,
    score: number,
    /** Time spent on the practice, in seconds. */
    duration: number,
    ...answered,
    preRecord: maybe(shape({ scoreRate: number })),
  }),
);
export type PointReport = NonNullable<Clean<typeof pointReport>>;

/**
 * Loads the practice report of one weak knowledge point. `isOfSection` is true if the
 * point was found in a section, false if in the unit's final test.
 */
export const getPointReport = async (isOfSection: boolean, aeid?: ID) =>
  dataOf(pointReport, await ask(isOfSection ? 'task/getPointReport' : 'task/getWeaknessReport', { aeid }));

export const begunTest = shape({ content: anything });
/** Begins or resumes a unit's test. Adds the unit's id, because the report needs it and the exercises may have a different `scheduleID`. */
export const beginTest = async (scheduleID: ID, typeID: number) => ({
  ...(dataOf(begunTest, await ask('task/study', { scheduleID, typeID })).content as object),
  taskScheduleID: scheduleID,
});
export const practisePoint = async (reviewRecordID?: ID) => (await ask('passer/study', { reviewRecordID })).data;
export const practiseWeakness = async (weaknessID?: ID) =>
  (await ask('passer/comprehensiveStudy', { weaknessID })).data;

/** Reports a step's video as watched. */
export const finishVideo = (reviewScheID: ID) => askReview('finishWeike', { reviewScheID }, reportRetries);
