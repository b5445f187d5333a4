import {
  anything,
  dataOf,
  id,
  listOf,
  maybe,
  maybeId,
  maybeNumber,
  maybeText,
  number,
  requestSV,
  sameId,
  shape,
  text,
  type Clean,
  type ID,
} from '@/core/requests';
import type { Lecture } from '@/kits/reports/lectures';

const ask = (route: string, params: object = {}) => requestSV.jsonp(route, { _host: 'SVWEB_HOST', ...params });

export const courseList = shape({
  list: listOf(
    shape({
      id,
      textBookID: id,
      textBookName: text,
      subjectID: id,
      subjectName: text,
      version: text,
      schoolTypeName: text,
      cover: text,
      /** 0 if the course is bought and has not expired. */
      expireStatus: maybeNumber,
    }),
  ),
});
export type TeachCourse = Clean<typeof courseList>['list'][number];

export const isBought = ({ expireStatus }: TeachCourse) => expireStatus === 0;

export const getCourses = async () => dataOf(courseList, await ask('default/getTeachCourse')).list;
export const getCourse = async (course?: ID) => (await getCourses()).find((one) => sameId(one.id, course));
export const removeCourse = (teachCourseID: ID) => ask('default/removeTeachCourse', { teachCourseID });

export const courseSchedule = shape({
  list: listOf(
    shape({
      id,
      name: text,
      star: number,
      coin: number,
      exerciseTotal: number,
      totalPoint: number,
      finishPoint: number,
    }),
  ),
});
export type ChapterSummary = Clean<typeof courseSchedule>['list'][number];

export const getChapters = async (teachCourseID?: ID) =>
  dataOf(courseSchedule, await ask('default/getCourseSchedule', { teachCourseID })).list;

const point = shape({
  id: maybeId,
  name: text,
  star: number,
  exercises: number,
  coin: number,
  current: number,
  /** 0 if the knowledge point is locked until the course is bought. Any other value, or none, means that it is free. */
  isFree: maybeNumber,
});
export const chapterSchedule = maybe(
  shape({
    name: text,
    /** Stars won in the chapter's final test (the "unit challenge"). */
    star: number,
    coin: number,
    /** 1 if the chapter's final test is the next thing for the pupil to do. */
    current: number,
    finishPoint: number,
    child: listOf(shape({ id, name: text, star: number, child: listOf(point) })),
  }),
);
export type ChapterSchedule = NonNullable<Clean<typeof chapterSchedule>>;

export const getChapter = async (teachCourseID?: ID, tagID?: ID) =>
  dataOf(chapterSchedule, await ask('default/getChapterSchedule', { teachCourseID, tagID }));

/** The purchase status of a course, a `ServiceStatus`. */
export const serviceStatus = shape({ status: number });
const textbookService = 26;
export const getServiceStatus = async (teachCourseID?: ID) =>
  dataOf(serviceStatus, await requestSV.jsonp('user/getServiceStatus', { serviceID: textbookService, teachCourseID }))
    .status;

export const levelBox = shape({
  list: listOf(shape({ difficulty: number, pointID: id, tagID: id, type: number, star: number })),
});
export type Level = Clean<typeof levelBox>['list'][number];

export const getLevels = async (params: { teachCourseID?: ID; tagID: ID; pointID?: ID }) =>
  dataOf(levelBox, await ask('default/AjaxChoosePointDifficultyBox', params)).list;

/**
 * Identifies a "pass", which is one set of exercises to play. With `difficulty` 1 to 3 it covers
 * a knowledge point. With `difficulty` 0 it is the chapter's final test.
 */
export const passRequest = shape({ difficulty: number, pointID: id, tagID: id, type: number });
export type PassRequest = Clean<typeof passRequest>;

export const startPass = (request: PassRequest) => ask('passer/test', request);

const next = { nextDifficulty: number, nextPointID: id, nextTagID: id, nextType: number };

export const passTip = shape({ isPass: number, scoreRate: maybeNumber, star: maybeNumber, coin: maybeNumber, ...next });
export type PassTip = Clean<typeof passTip>;
export const getPassTip = async (aeid?: ID) => dataOf(passTip, await ask('passer/getPassTip', { aeid }));

export const passReport = maybe(
  shape({
    eid: maybeId,
    title: text,
    chapterID: id,
    situation: listOf(shape({ eid: id, aqid: maybeId, score: number, exerscore: number, scoreRate: number })),
    nextPass: shape(next),
  }),
);
export type PassReport = NonNullable<Clean<typeof passReport>>;
export const getPassReport = async (aeid?: ID) => dataOf(passReport, await ask('passer/parse', { aeid }));

export const unitStatus = shape({ maxScoreRate: number, answerExamID: maybeId });
export type UnitStatus = Clean<typeof unitStatus>;
export const getUnitStatus = async (tagID: ID) => dataOf(unitStatus, await ask('passer/getUnitStatus', { tagID }));

export const lectures = listOf(
  shape({
    id: maybeId,
    name: text,
    title: text,
    weikeUrl: text,
    url: text,
    coverImage: maybeText,
    /** The video's length. It is in milliseconds if `weikeUrl` is set, otherwise in seconds. */
    duration: number,
  }),
);
export const readLectures = (reply: { data?: unknown }): Lecture[] =>
  dataOf(lectures, reply).map(({ id: lectureID, name, title, weikeUrl, url, coverImage, duration }) => ({
    id: lectureID,
    name: name || title,
    url: weikeUrl || url,
    cover: coverImage,
    duration: weikeUrl ? duration / 1000 : duration,
  }));

/** Returns the videos that explain an exercise. */
export const getHelp = async (exercise: { eid: ID; subject: ID; schoolType?: ID }) =>
  readLectures(
    await requestSV.jsonp('passer/getRecommend2', { _host: 'SVWEBC_HOST', type: textbookService, len: 3, ...exercise }),
  );

export const loadFresh = async (params: { examID?: ID; exerciseID: ID; tagID: ID }) =>
  dataOf(anything, await ask('passer/getExercise', params));
