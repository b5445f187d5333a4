import { useAppProfile } from '@/core/profile';
import { dataOf, id, listOf, maybe, sameId, shape, text, type Clean, type ID } from '@/core/requests';
import { ResourceKind } from './resourceKind';
import type { ResourceRecord } from './types';

const section = shape({ id, typeID: id, title: text, url: text });
/** One short video of a course. Its title is HTML. */
export type CourseChapter = Clean<typeof section>;

export interface Lecture {
  title: string;
  sections: CourseChapter[];
}

export const famousTeacherCourse = listOf(shape({ title: text, subSections: listOf(section) }));
/** A course with its lessons. `current` is the section to play first, if one was chosen. */
export const lessonCourse = shape({
  current: maybe(section),
  list: listOf(shape({ title: text, weike: listOf(section) })),
});
export type LessonCourse = Clean<typeof lessonCourse>;
export const topicCourse = shape({ course: lessonCourse });

export const isFamousTeacher = ({ type }: ResourceRecord) => Number(type) === ResourceKind.famousTeacher;

export const lecturesOf = ({ list }: LessonCourse): Lecture[] =>
  list.map(({ title, weike }) => ({ title, sections: weike }));

/** Loads a course's lectures. The platforms have different routes for famous teachers' courses and topic courses. */
export async function loadLectures(courseId: ID, record: ResourceRecord): Promise<Lecture[]> {
  const request = await useAppProfile().resourceService();
  if (isFamousTeacher(record)) {
    const reply = await request.jsonp('TrevinCourse/getCourseWeikes', {
      courseID: courseId,
      _host: 'REPOSITORIES_HOST',
    });
    return dataOf(famousTeacherCourse, reply).map(({ title, subSections }) => ({ title, sections: subSections }));
  }
  return lecturesOf(dataOf(topicCourse, await request.jsonp('resource/getCourse', { courseId })).course);
}

/** Reports a play of a course or section. Does nothing in apps without a `PLAY_HOST`, because only some platforms count plays. */
export async function countCoursePlay(typeID?: ID, resourceID?: ID) {
  if (!useAppProfile().hosts.some(({ name }) => name === 'PLAY_HOST')) return undefined;
  const request = await useAppProfile().resourceService();
  return request.jsonp('resource/play', { typeID, resourceID, _host: 'PLAY_HOST' });
}

/** Finds the section to start a course with: the wanted one, or else the first. */
export function findSection(lectures: Lecture[], wanted?: ID) {
  const isWanted = (one: CourseChapter) => sameId(one.id, wanted);
  const lecture = lectures.find(({ sections }) => sections.some(isWanted));
  const first = lectures.find(({ sections }) => sections.length);
  return {
    lecture: lecture ?? first,
    section: lecture?.sections.find(isWanted) ?? first?.sections[0],
    isFound: Boolean(lecture),
  };
}
