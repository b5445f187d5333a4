import { dataOf, id, listOf, maybe, maybeId, maybeText, number, shape, text, type Clean, type ID } from '@/core/requests';
import { forgetClasses } from '@/kits/people/classes/ownClasses';
import { enterClassroom } from '@/kits/pupil';

export const classInfo = maybe(shape({
  id, name: text, thumb: maybeText,
  /** May be markup. */
  intro: text,
  /** 1 to 12, with the class's number in it. */
  grade: number, classnum: number,
  headTeacherID: maybeId,
  /** The class's school stage, and those of its school. */
  schtype: number, schoolschtype: listOf(number),
  /** The signed-in teacher there: the subjects by their names. */
  user: shape({ subject: listOf(text) }),
}));
export type ClassInfo = NonNullable<Clean<typeof classInfo>>;

export const usedNumbers = shape({ number: listOf(number) });
export const taughtSubjects = shape({ subject: listOf(shape({ id, name: text })) });

const request = async () => (await enterClassroom()).request;

export const getClass = async (classid: ID) => dataOf(classInfo, await (await request()).jsonp('class/getInfo', { classid }));

/** The numbers that classes of a grade have already. */
export const getUsedNumbers = async (schoolId: ID | undefined, gradeId: number) =>
  dataOf(usedNumbers, await (await request()).jsonp('class/getExistNumber', { schoolId, gradeId })).number;

export const getSubjects = async (schooltype: number) =>
  dataOf(taughtSubjects, await (await request()).jsonp('class/getSubjectBySchtype', { schooltype })).subject;

/** What has changed shows in every list of classes. */
export async function setPortrait(classid: ID, fileStream: string) {
  await (await request()).post('class/protraitsEdit', { classid, fileStream });
  forgetClasses();
}

export async function saveClass(classid: ID, changed: { grade?: number; classnum?: number; intro?: string; headTeacherID?: ID }) {
  await (await request()).jsonp('class/infoEdit', { classid, ...changed });
  forgetClasses();
}

export const setSubjects = async (classid: ID, subjects: ID[]) =>
  (await request()).jsonp('class/setTeacherSubject', { classid, subject: subjects.join(',') });
