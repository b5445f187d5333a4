import { dataOf, id, listOf, shape, text, type Clean, type ID, type RequestService } from '@/core/requests';

const teacher = shape({ id, name: text, subject: listOf(text) });
export const teacherList = shape({ class: listOf(shape({ id, name: text, teacher: listOf(teacher) })) });
export type TeacherClass = Clean<typeof teacherList>['class'][number];
export type Teacher = Clean<typeof teacher>;

/** Loads a child's teachers, grouped by class. Without `uid`, the session identifies the child. */
export const getTeachers = async (request: Pick<RequestService<never>, 'jsonp'>, uid?: ID) =>
  dataOf(teacherList, await request.jsonp('class/getClassTeacher', { uid })).class;
