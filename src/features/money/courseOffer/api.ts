import { dataOf, listOf, shape, text, type Clean } from '@/core/requests';
import { goods, type CourseName } from '@/features/money/checkout/products';
import { requestPV } from '@/kits/pupil';
import { courseFlags } from '@/kits/pupil/courses';

export const teacherList = shape({ list: listOf(shape({ portrait: text, realName: text, userIntro: text })) });
export type CourseTeacher = Clean<typeof teacherList>['list'][number];

/** Loads which courses the pupil has joined and bought. */
export const getCourseFlags = async () => dataOf(courseFlags, await requestPV.jsonp('user/getUserCourseStat'));

/** Loads the teachers of the score-raising course. */
export const getTeachers = async () => dataOf(teacherList, await requestPV.jsonp('user/getCourseTeachers')).list;

/** Enrols the pupil in a course for free. */
export const joinCourse = (course: CourseName) => requestPV.post('user/joinProduct', { itemID: goods[course].joinID });
