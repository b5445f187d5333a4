/*
 * Answers teachers' requests for the pupils of a class, each paired with a number. Two routes
 * share one reply builder and differ in how they reach the class: by its id, or through the
 * sitting stored under an exam record's id. Another route lists the pupils by uid and numbers them
 * from 1 in class order. An unknown class or sitting yields an empty result, not an error.
 */
import type { examNumbers, numberedMembers } from '@/apps/zor/teachers/classScan/students';
import { teacherRoute } from '../classroomRoute';
import { classWith } from '../school/classes';
import { pupilWith } from '../school/pupils';
import type { Reply, Routes } from '../types';

/** Returns the six-digit number that a pupil fills in on exam answer cards. */
export const examNoOf = (uid: number) => `3${uid}`;

/**
 * Each uid must belong to a known pupil, because the name is read without a check. Uid 20417
 * becomes examNo 320417.
 */
const numbersOf = (pupils: number[]): Reply<typeof examNumbers> => ({
  data: { list: pupils.map((uid) => ({ examNo: examNoOf(uid), uid, uname: pupilWith(uid)!.name })) },
});

/** Routes that match the number on an answer card to a pupil. */
export const routes: Routes = {
  'esapi/class/getExamNo': teacherRoute((_uid, { params }) => numbersOf(classWith(params.classID)?.pupils ?? [])),
  'esapi/class/getExamNoByRecord': teacherRoute((_uid, { school, params }) =>
    numbersOf(classWith(school.sittings.get(Number(params.examinationRecordID))?.classID ?? 0)?.pupils ?? []),
  ),
  'esapi/class/getMember': teacherRoute(
    (_uid, { params }): Reply<typeof numberedMembers> => ({
      data: {
        member: Object.fromEntries(
          (classWith(params.classId)?.pupils ?? []).map((uid, index) => [
            uid,
            { id: uid, number: String(index + 1), name: pupilWith(uid)!.name },
          ]),
        ),
      },
    }),
  ),
  'esapi/discern/save': teacherRoute(() => ({})),
};
