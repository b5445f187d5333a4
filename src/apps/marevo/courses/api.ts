import { dataOf, listOf, shape, text, type Clean } from '@/core/requests';
import { goods, type CourseName } from '@/kits/checkout/products';
import { requestPV } from '@/kits/family';
import { courseFlags } from '../launcher/courses';

export const teacherList = shape({ list: listOf(shape({ portrait: text, realName: text, userIntro: text })) });
export type CourseTeacher = Clean<typeof teacherList>['list'][number];

/** What the selected child has joined and bought. */
export const getCourseFlags = async () => dataOf(courseFlags, await requestPV.jsonp('user/getUserCourseStat'));

export const getTeachers = async () => dataOf(teacherList, await requestPV.jsonp('user/getCourseTeachers')).list;

/** The selected child takes up a course for free. */
export const joinCourse = (course: CourseName) =>
  requestPV.post('user/joinProduct', { itemID: goods[course].joinID });
