/*
 * Answers the requests that follow a scanned QR code, and lists the exams and subjects whose
 * answer sheets a teacher can scan. The sign-in routes pass their code through one shared check
 * and keep no state. The exam list covers the classes that the teacher teaches, and its ids serve
 * to ask for the subjects of one exam.
 */
import type { examList, scanSubjects } from '@/apps/zor/teachers/deviceSignIn/api';
import { schoolRoute, teacherRoute } from '../classroomRoute';
import { page } from '../page';
import { classesTaughtBy, classWith } from '../school/classes';
import { itemsIn } from '../school/papers';
import { subjects } from '../school/subjects';
import type { Reply, Routes } from '../types';

/** Returns the reply to a scanned sign-in QR code: `data`, or an "expired" error if the code ends in "old". */
const grant = (code: string, data = {}) => (code.endsWith('old') ? { status: 1, msg: '二维码已过期' } : data);

/**
 * A code that contains "exam_" in upper or lower case is granted as type 2, and other accepted
 * codes as type 1.
 */
export const routes: Routes = {
  'esapi/scanLogin/mobileScanCode': schoolRoute(() => ({})),
  'esapi/scanLogin/mobileConfirmLogin': schoolRoute((_uid, { params }) => grant(params.code)),
  'esapi/instrument/signinAuth': teacherRoute((_uid, { params }) =>
    grant(params.qrcode, { type: /exam_/i.test(params.qrcode) ? 2 : 1 }),
  ),
  'esapi/instrument/setObject': teacherRoute(() => ({})),
  'esapi/class/getExaminationList': teacherRoute((uid, { school, params }): Reply<typeof examList> => {
    // An exam belongs to one class, so a teacher sees it only when teaching that class.
    const exams = school.exams.filter(({ classID }) => classesTaughtBy(uid).some(({ id }) => id === classID));
    return {
      data: {
        list: page(exams, params).map(({ id, title, begin, grade }) => ({ id, title, begin, grade, type: '校考' })),
      },
    };
  }),
  'esapi/class/getExaminationRecord': teacherRoute((_uid, { school, params }): Reply<typeof scanSubjects> => {
    const exam = school.exams.find(({ id }) => id === Number(params.examinationID));
    // An unknown exam gives 0 here and a reply with undefined data below, so the class is looked
    // up only when the exam exists.
    const studentNum = exam ? classWith(exam.classID)!.pupils.length : 0;
    // The submitted number is made up from the phase: in a class of 40 it is 38 once the subject
    // is over, and 0 before that.
    return {
      data: exam && {
        list: exam.subjects.map(({ id, subject, sitting: { paper }, phase }) => ({
          id,
          subject: subjects[subject],
          submitStatus: phase === 'over' ? 2 : 1,
          examTitle: paper.title,
          exerciseNum: itemsIn(paper).length,
          examScore: paper.score,
          submitNum: phase === 'over' ? studentNum - 2 : 0,
          studentNum,
        })),
      },
    };
  }),
};
