import { dataOf, id, listOf, mapOf, shape, text, type ID } from '@/core/requests';
import { Role } from '@/core/session';
import type { Classroom } from '@/kits/pupil';
import type { ScanTarget } from './target';

/** A student, identified by the number filled in on the answer card. */
export interface Student {
  id: ID;
  number: string;
  name: string;
}

export const examNumbers = shape({ list: listOf(shape({ examNo: text, uid: id, uname: text })) });
export const numberedMembers = shape({ member: mapOf(shape({ id, number: text, name: text })) });

const classNumberLength = 3;

export interface Students {
  byExamNumber: Student[];
  byClassNumber: Student[];
}

/** Loads the students whose cards are expected. An exam spans several classes, so its students are identified by exam number only. */
export async function loadStudents({ request }: Classroom, { classID, recordID }: ScanTarget): Promise<Students> {
  const [route, params] = recordID
    ? ['class/getExamNoByRecord', { examinationRecordID: recordID }]
    : ['class/getExamNo', { classID }];
  const [numbers, members] = await Promise.all([
    request.jsonp(route, { _host: 'IAS_HOST', ...params }),
    recordID ? undefined : request.jsonp('class/getMember', { _host: 'IAS_HOST', classId: classID, type: Role.pupil }),
  ]);
  return {
    byExamNumber: dataOf(examNumbers, numbers).list.map(({ examNo, uid, uname }) => ({
      id: uid,
      number: examNo,
      name: uname,
    })),
    byClassNumber: Object.values(members ? dataOf(numberedMembers, members).member : {}).map(({ number, ...one }) => ({
      ...one,
      number: number.padStart(classNumberLength, '0'),
    })),
  };
}

export const findStudent = ({ byExamNumber, byClassNumber }: Students, number: string) => {
  if (number.length === classNumberLength) return byClassNumber.find((one) => one.number === number);
  return number.length > classNumberLength ? byExamNumber.find((one) => one.number === number) : undefined;
};

/** False if the number on the card is empty or "0". */
export const hasNumber = (number: string) => Boolean(number) && number !== '0';
