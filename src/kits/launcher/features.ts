import type { ChildRecord, ClassroomAccount } from '@/core/session';
import { isMember, noCourses, type CourseStat } from './courses';

/** A state of this app or of a sub-app. */
export interface Target {
  state: string;
  params?: Record<string, unknown>;
  app?: 'pluvo' | 'dremo' | 'zor';
}

/** What a screen adds where a feature wants to know more than the child. */
export interface FeatureOptions {
  courses?: CourseStat;
  /** The header of the screen that opens. */
  title?: string;
  classID?: string | number;
  /** The evaluation record to open. */
  record?: { aeid: string | number; examID: string | number; sceneID: number };
}

export interface FeatureContext extends FeatureOptions {
  child: ChildRecord;
}

type Opens<Context> = (context: Context) => Target;

const courseEvaluation = 139;

const subApp = (app: Target['app'], state: string) => (): Target => ({ app, state });

/** For a child with an account on the classroom platform. */
export const classroomFeatures = {
  correctRecord: ({ classroom: { uid } }) => ({ state: 'main.correctRecord', params: { uid } }),
  homework: ({ classroom: { uid, schoolTypeID } }) => ({ state: 'main.homework', params: { uid, schoolTypeID } }),
  KZHomework: ({ classroom: { uid, schoolTypeID } }) => ({ state: 'main.homeworkAll', params: { uid, schoolTypeID, type: 6 } }),
  classReview: ({ classroom: { uid, schoolTypeID } }) => ({ state: 'main.classReview', params: { uid, schoolTypeID } }),
  wrongQuestion: ({ classroom: { uid } }) => ({ state: 'main.wrongQuestion', params: { uid } }),
  examSystem: ({ classroom: { uid } }) => ({ state: 'main.examList', params: { uid } }),
  studyTrack: ({ classroom: { uid, schoolTypeID }, child: { name } }) =>
    ({ state: 'main.stuStudyTrack', params: { uid, schoolTypeID, name } }),
} satisfies Record<string, Opens<FeatureContext & { classroom: ClassroomAccount }>>;

/** For every child. */
export const childFeatures = {
  toReport: ({ child: { uid }, courses = noCourses() }) =>
    (isMember(courses) ? { state: 'main.learningRecord', params: { uid } } : { state: 'main.buyIntroduce365' }),
  photoList: ({ classID }) => ({ state: 'main.classAlbumTab', params: { classID } }),
  famousTeacher: () => ({ state: 'main.famousTeacher' }),
  tutor: () => ({ state: 'main.tutor' }),
  schoolMessages: () => ({ state: 'main.messageList' }),

  // The academy's courses.
  exerType: ({ title }) => ({ state: 'main.exerType', params: { title } }),
  mockExam: ({ title }) => ({ state: 'main.mockExam', params: { title } }),
  examination: ({ title }) => ({ state: 'main.examination', params: { type: 105, title } }),
  selvo: () => ({ state: 'main.selvo' }),
  syncCourse: ({ courses }) =>
    (courses?.joinStat.syncCourse ? { app: 'dremo', state: 'main.courseIndex' } : { state: 'main.buyIntroduce', params: { type: 2 } }),

  // The sub-apps.
  zor: subApp('zor', 'tab.main'),
  pluvo: subApp('pluvo', 'main.home'),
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
