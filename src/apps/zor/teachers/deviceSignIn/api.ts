import { dataOf, id, listOf, maybe, number, shape, text, type Clean, type ID } from '@/core/requests';
import { getClassroom } from '@/kits/pupil';

const ask = async (route: string, params: Record<string, unknown>) =>
  (await getClassroom()).request.jsonp(route, { _host: 'IAS_HOST', ...params });

/** Reports that the QR code was scanned, so that the computer's sign-in page can show it. */
export const tellScanned = (code: string) => ask('scanLogin/mobileScanCode', { code });
export const confirmComputer = (code: string) => ask('scanLogin/mobileConfirmLogin', { code });

/** The purpose for which a scanning device scans sheets: a class's test or an exam. */
export const Purpose = { class: 1, exam: 2 } as const;
const signedIn = shape({ type: number });
export const signInInstrument = async (qrcode: string) => signedIn(await ask('instrument/signinAuth', { qrcode })).type;

export const bindInstrument = (qrcode: string | undefined, type: number, objectID: ID) =>
  ask('instrument/setObject', { qrcode, type, objectID });

export const examList = shape({ list: listOf(shape({ id, title: text, begin: number, grade: text, type: text })) });
export const getExams = async (start: number, len: number) =>
  dataOf(examList, await ask('class/getExaminationList', { status: 2, start, len })).list;

/** The `submitStatus` of a subject that is closed for hand-ins. Missed sheets can still be scanned. */
export const closed = 2;
export const scanSubjects = maybe(
  shape({
    list: listOf(
      shape({
        id,
        subject: text,
        submitStatus: number,
        examTitle: text,
        exerciseNum: number,
        examScore: number,
        submitNum: number,
        studentNum: number,
      }),
    ),
  }),
);
export type ScanSubject = NonNullable<Clean<typeof scanSubjects>>['list'][number];
export const getSubjects = async (examinationID?: ID) =>
  dataOf(scanSubjects, await ask('class/getExaminationRecord', { examinationID }))?.list ?? [];
