import { useOverlays } from '@/core/overlays';
import { dataOf, id, listOf, shape, text, type Clean, type ID } from '@/core/requests';
import type { Classroom } from '../family';

const person = shape({ id, name: text });
export const teacherList = shape({ class: listOf(shape({ id, name: text, teacher: listOf(person) })) });
export type TeacherClass = Clean<typeof teacherList>['class'][number];

type Asking = Pick<Classroom, 'request'>;

export const getTeachers = async ({ request }: Asking) => dataOf(teacherList, await request.jsonp('class/getClassTeacher')).class;

export const sendResult = ({ request }: Asking, params: { uid: ID; classId: ID; aeid?: ID }) =>
  request.jsonp('class/sendToTeacher', { _host: 'IAS_HOST', ...params });

/** Lets the user send a result to one of the child's teachers; resolves with whether it was sent. */
export const sendToTeacher = async (classroom: Asking, aeid?: ID) =>
  (await useOverlays().open<boolean>(() => import('./TeacherChooser.vue'), { classroom, aeid })) ?? false;
