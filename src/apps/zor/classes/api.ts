import {
  dataOf,
  id,
  listOf,
  maybe,
  maybeId,
  maybeText,
  number,
  shape,
  text,
  type Clean,
  type ID,
} from '@/core/requests';
import { getOwnClasses } from '@/kits/people/classes/ownClasses';
import { getClassroom } from '@/kits/pupil';

export const classInfo = maybe(
  shape({
    id,
    name: text,
    thumb: maybeText,
    /** May contain HTML. */
    intro: text,
    /** `grade` is 1 to 12; `classnum` is the class's number within the grade. */
    grade: number,
    classnum: number,
    headTeacherID: maybeId,
    /** `schtype` is the class's school stage. `schoolschtype` lists all the stages that its school has. */
    schtype: number,
    schoolschtype: listOf(number),
    /** Names of the subjects that the signed-in teacher teaches in this class. */
    user: shape({ subject: listOf(text) }),
  }),
);
export type ClassInfo = NonNullable<Clean<typeof classInfo>>;

export const usedNumbers = shape({ number: listOf(number) });
export const taughtSubjects = shape({ subject: listOf(shape({ id, name: text })) });

const request = async () => (await getClassroom()).request;

export const getClass = async (classid: ID) =>
  dataOf(classInfo, await (await request()).jsonp('class/getInfo', { classid }));

/** Returns the class numbers that are already taken in a grade. */
export const getUsedNumbers = async (schoolId: ID | undefined, gradeId: number) =>
  dataOf(usedNumbers, await (await request()).jsonp('class/getExistNumber', { schoolId, gradeId })).number;

export const getSubjects = async (schooltype: number) =>
  dataOf(taughtSubjects, await (await request()).jsonp('class/getSubjectBySchtype', { schooltype })).subject;

/** Saves the class's portrait and clears the cached classes, so that every class list shows the change. */
export async function setPortrait(classid: ID, fileStream: string) {
  await (await request()).post('class/protraitsEdit', { classid, fileStream });
  getOwnClasses.forget();
}

export async function saveClass(
  classid: ID,
  changed: { grade?: number; classnum?: number; intro?: string; headTeacherID?: ID },
) {
  await (await request()).jsonp('class/infoEdit', { classid, ...changed });
  getOwnClasses.forget();
}

export const setSubjects = async (classid: ID, subjects: ID[]) =>
  (await request()).jsonp('class/setTeacherSubject', { classid, subject: subjects.join(',') });
