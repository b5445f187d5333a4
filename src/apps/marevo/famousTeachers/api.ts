import { dataOf, id, listOf, maybeNumber, maybeText, shape, text } from '@/core/requests';
import { getClassroom } from '@/kits/pupil';
import { outsideLesson } from '@/kits/resources/outsideLesson';

export const schoolTypes = shape({ schoolTypes: listOf(shape({ id, subjects: listOf(shape({ id, title: text })) })) });

export const courses = shape({
  list: listOf(
    shape({
      id,
      type: id,
      title: text,
      thumb: maybeText,
      weikeNum: maybeNumber,
      weikecount: maybeNumber,
      playNum: maybeNumber,
      playnum: maybeNumber,
      isfavorite: maybeNumber,
      isFavorite: maybeNumber,
      ...outsideLesson,
    }),
  ),
});

export async function getSchoolTypes() {
  const { request } = await getClassroom();
  return dataOf(schoolTypes, await request.jsonp('system/getSchtSubjMap', { _host: 'SYSTEM_HOST' })).schoolTypes;
}

interface Wanted {
  schTypeID?: string | number;
  subjectID?: string | number;
  keyword?: string;
}

export async function findCourses(wanted: Wanted, start: number, len: number) {
  const { request } = await getClassroom();
  return dataOf(
    courses,
    await request.jsonp('TrevinCourse/coursesList', { _host: 'REPOSITORIES_HOST', start, len, ...wanted }),
  ).list;
}
