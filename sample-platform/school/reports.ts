import { classesOf } from './classes';
import type { School } from './school';
import type { SubjectID } from './subjects';
import { at, day } from './time';

/** A learning report on two weeks of work in one subject. Its figures are computed from the pupil's answers in that period. */
export interface StudyReport {
  _id: string;
  pupil: number;
  classID: number;
  subject: SubjectID;
  begin: number;
  end: number;
  created: number;
  isRead: boolean;
}

const fortnights = 6;

/**
 * Returns a pupil's reports, the latest first within each subject. All start out
 * as read, except pupil 52001's newest mathematics report.
 */
export const reportsOf = (school: School, uid: number, subject?: number): StudyReport[] => {
  const [own] = classesOf(uid);
  const taught = own?.timetable.filter((lesson) => !subject || lesson.subject === Number(subject)) ?? [];
  return taught.flatMap((lesson) =>
    Array.from({ length: fortnights }, (_, index) => {
      const _id = `report-${uid}-${lesson.subject}-${index + 1}`;
      const end = at(-2 - index * 14);
      const isNew = uid === 52001 && lesson.subject === 2 && index === 0;
      return {
        _id,
        pupil: uid,
        classID: own!.id,
        subject: lesson.subject,
        begin: end - 14 * day,
        end,
        created: end + day,
        isRead: !isNew || school.readReports.has(_id),
      };
    }),
  );
};
