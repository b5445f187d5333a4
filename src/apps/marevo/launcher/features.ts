import { link, type Link } from '@/core/navigation';
import type { SubApp } from '@/core/profile';
import { ServiceStatus, type ChildRecord, type ClassroomAccount } from '@/core/session';
import { noCourses, type CourseStat } from '@/kits/pupil/courses';
import { PracticeModule } from '@/kits/questions/practice/practiceModule';
import { membershipOffer } from '../membership/offer';

/** A screen of a sub-app to open, given by its state name and parameters. */
export interface SubAppTarget {
  app: SubApp;
  state: string;
  params?: Record<string, unknown>;
}

export type Target = Link | SubAppTarget;

/** Extra data that a screen passes for features that need more than the selected child. */
export interface FeatureOptions {
  courses?: CourseStat;
  /** The title of the screen that opens. */
  title?: string;
  classID?: string | number;
  /** The test result whose report `studentReport` opens. */
  record?: { aeid: string | number; examID: string | number; sceneID: number };
}

export interface FeatureContext extends FeatureOptions {
  child: ChildRecord;
}

type Opens<Context> = (context: Context) => Target;

const courseEvaluation = 139;

const subApp = (app: SubAppTarget['app'], state: string) => (): Target => ({ app, state });

/** Link targets of the features that need the child to have a classroom account. */
export const classroomFeatures = {
  correctRecord: ({ classroom: { uid } }) => link('main.correctRecord', { uid }),
  homework: ({ classroom: { uid, schoolTypeID } }) => link('main.homework', { uid, schoolTypeID }),
  KZHomework: ({ classroom: { uid, schoolTypeID } }) => link('main.homeworkAll', { uid, schoolTypeID, type: 6 }),
  classReview: ({ classroom: { uid, schoolTypeID } }) => link('main.classReview', { uid, schoolTypeID }),
  wrongQuestion: ({ classroom: { uid } }) => link('main.wrongQuestion', { uid }),
  examSystem: ({ classroom: { uid } }) => link('main.examList', { uid }),
  studyTrack: ({ classroom: { uid, schoolTypeID }, child: { name } }) =>
    link('main.stuStudyTrack', { uid, schoolTypeID, name }),
} satisfies Record<string, Opens<FeatureContext & { classroom: ClassroomAccount }>>;

/** Link targets of the features that are available for every child. */
export const childFeatures = {
  /** Links to the learning reports, or to the membership offer if the child has no active membership. */
  studyReport: ({ child: { uid }, courses = noCourses() }) =>
    courses.trevin.status === ServiceStatus.active ? link('main.learningRecord', { uid }) : membershipOffer(),
  membership: membershipOffer,
  photoList: ({ classID }) => link('main.classAlbumTab', { classID }),
  famousTeacher: () => link('main.famousTeacher'),
  tutor: () => link('main.tutor'),
  schoolMessages: () => link('main.messageList'),

  // The academy's courses.
  exerType: ({ title }) => link('main.exerType', { title }),
  mockExam: ({ title }) => link('main.mockExam', { title }),
  examination: ({ title }) => link('main.examination', { type: PracticeModule.greatReview, title }),
  selvo: () => link('main.selvo'),
  mathCourse: ({ courses }) =>
    courses?.joinStat.mathClearance ? link('main.selvo') : link('main.buyIntroduce', { type: 1 }),
  scoreCourse: ({ courses, child }) => {
    if (courses?.joinStat.scoreCourse || courses?.buyStat.scoreCourse) return { app: 'pluvo', state: 'main.home' };
    return child.areaID ? link('main.buyIntroduce', { type: 0 }) : link('main.perfectChildStep1');
  },
  syncCourse: ({ courses }) =>
    courses?.joinStat.syncCourse ? { app: 'dremo', state: 'main.courseIndex' } : link('main.buyIntroduce', { type: 2 }),

  // The sub-apps.
  zor: subApp('zor', 'tab.main'),
  pluvo: subApp('pluvo', 'main.home'),
  pluvoPapers: subApp('pluvo', 'main.examPaperList'),
  pluvoRank: subApp('pluvo', 'main.userRank'),
  point: subApp('svapp', 'point'),
  incorrectExer: subApp('dremo', 'main.incorrectExer'),
  exerRecord: subApp('dremo', 'main.exerRecord'),
  evaluation: subApp('dremo', 'main.evaluation'),
  course: subApp('dremo', 'main.userRank'),
  courseIndex: subApp('dremo', 'main.courseIndex'),
  checkPoint: subApp('dremo', 'main.checkPoint'),
  studentReport: ({ record }) => ({
    app: 'dremo',
    state: 'main.studentReport',
    params: {
      answerExamID: record?.aeid,
      examID: record?.examID,
      title: '测评记录报告',
      ...(Number(record?.sceneID) === courseEvaluation && { sync: 'true' }),
    },
  }),
} satisfies Record<string, Opens<FeatureContext>>;

export type FeatureName = keyof typeof classroomFeatures | keyof typeof childFeatures;
