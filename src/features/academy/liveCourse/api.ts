import {
  address,
  dataOf,
  flag,
  id,
  listOf,
  maybe,
  maybeId,
  maybeNumber,
  maybeText,
  number,
  shape,
  text,
  type Clean,
  type ID,
  type RequestOptions,
  type RequestService,
  type Wire,
} from '@/core/requests';
import { pupil } from '@/kits/pupil';
import { reportRetries } from '@/kits/resources/reportRetries';

const lessonFields = {
  id,
  name: text,
  startTime: maybeNumber,
  endTime: maybeNumber,
  speaker: text,
  portrait: maybeText,
  liveStatus: number,
  /** The lesson's room in the meeting app. */
  roomID: id,
  account: text,
  password: text,
  speakerID: maybeId,
  taskNum: number,
  /** The lesson's recording, if there is one. `duration` is in seconds. */
  review: maybe(shape({ id: maybeId, url: text, thumb: maybeText, duration: maybeNumber })),
  /** Short clips from the recording, one per topic. */
  keyPoints: listOf(shape({ name: text, url: text, duration: number })),
  /** True if the lesson has been watched. */
  finishStatus: flag,
  /** Name of the lesson's course; `parentName` is the name of its chapter. Both are sent in a teacher's list of lessons. */
  courseName: text,
  parentName: text,
};
const lesson = shape(lessonFields);
export type LiveLesson = Clean<typeof lesson>;
export type LiveLessonWire = NonNullable<Wire<typeof lesson>>;

/** The recorded lesson that a scanned QR code refers to. */
export const scannedLesson = shape({
  courseCatalog: maybe(shape({ ...lessonFields, id: maybeId, courseCatalogID: id })),
});

export function readScannedLesson({ courseCatalog }: Clean<typeof scannedLesson>): LiveLesson | undefined {
  return courseCatalog?.review && { ...courseCatalog, id: courseCatalog.id ?? courseCatalog.courseCatalogID };
}

export const liveCourse = shape({
  courseInfo: shape({ thumb: maybeText, video: maybeText }),
  upcoming: maybe(lesson),
  courseCatalog: listOf(shape({ name: text, children: listOf(lesson) })),
});
export type LiveCourse = Clean<typeof liveCourse>;

const taskRecord = shape({
  id,
  name: text,
  type: number,
  url: address,
  duration: number,
  status: number,
  scoreRate: number,
  /**
   * Set if the task is a paper:
   * - `examID`: the paper
   * - `aeid`: the pupil's answers
   * - `needToSelf`: some answers still need self-scoring
   */
  examID: maybeId,
  aeid: maybeId,
  needToSelf: flag,
});
export type TaskRecord = Clean<typeof taskRecord>;

export const courseTasks = shape({
  list: listOf(
    shape({
      id,
      name: text,
      status: number,
      children: listOf(
        shape({
          id,
          name: text,
          doTaskNum: number,
          totalTaskNum: number,
          tasks: listOf(shape({ name: text, records: listOf(taskRecord) })),
        }),
      ),
    }),
  ),
});
export type TaskChapter = Clean<typeof courseTasks>['list'][number];
export type TaskSection = TaskChapter['children'][number];

export const courseTeachers = shape({ list: listOf(shape({ id, portrait: maybeText, name: text, intro: text })) });

export const teacherProfile = maybe(
  shape({
    portrait: maybeText,
    username: text,
    profession: text,
    labels: listOf(text),
    intro: text,
    experience: text,
    achievement: text,
    characteristic: text,
    courseCatalog: listOf(lesson),
  }),
);
export type TeacherProfile = NonNullable<Clean<typeof teacherProfile>>;

export const courseComments = shape({
  survey: shape({ total: number, goodPraise: number, ordinaryPraise: number, badPraise: number }),
  list: listOf(shape({ portrait: maybeText, name: text, createTime: maybeNumber, star: number, text, isSelf: flag })),
});
export type CommentSurvey = Clean<typeof courseComments>['survey'];

export const ownComment = shape({ comment: maybe(shape({ id, star: number, text })) });
export type OwnComment = Clean<typeof ownComment>['comment'];

export const schedule = shape({ list: listOf(shape({ date: number, plans: listOf(lesson) })) });
export type ScheduleDay = Clean<typeof schedule>['list'][number];

const ask = (action: string, params = {}, options?: RequestOptions) =>
  pupil.request.jsonp(`liveCourse/${action}`, params, options);

export const getCourse = async () => dataOf(liveCourse, await ask('getCourses'));
export const getTasks = async () => dataOf(courseTasks, await ask('getCourseTasks')).list;
export const getTeachers = async () => dataOf(courseTeachers, await ask('getCourseTeachers')).list;
export const getTeacher = async (teacher?: ID) =>
  dataOf(teacherProfile, await ask('getCourseTeacherDetail', { id: teacher }));
export const getSchedule = async (beginTime: number, endTime: number) =>
  dataOf(schedule, await ask('getMySchedule', { beginTime, endTime })).list;

export const getComments = async (praiseLevel: number, start: number, len: number, request = pupil.request) =>
  dataOf(courseComments, await request.jsonp('liveCourse/getCourseComments', { len, start, praiseLevel }));

export const getOwnComment = async () => dataOf(ownComment, await ask('getMyComment')).comment;

/** Posts a new review, or edits the existing one if `id` is given. */
export const sendComment = (
  { star, text: written, id: changed }: { star: number; text: string; id?: ID },
  request: RequestService,
) =>
  request.post(`liveCourse/${changed ? 'editComment' : 'submitCourseComment'}`, {
    data: JSON.stringify({ star, text: written, id: changed }),
  });

/** Isn't retried, because it names no lesson, and so could count for the next one. */
export const reportLive = () => ask('joinCourse', { joinType: 1, playTime: 0 });
export const reportReplay = (lessonID: ID, playTime: number) =>
  ask('joinCourse', { courseCatalogID: lessonID, joinType: 2, playTime }, reportRetries);
export const finishTask = (taskRecordID: ID, playTime?: number) =>
  ask('finishTaskRecord', { _host: 'SV_HOST', taskRecordID, playTime }, reportRetries);
