import { Scene, type Sitting } from './answers';
import type { SchoolClass } from './classes';
import { paper, practise } from './papers';
import type { Pupil } from './pupils';
import { sectionsOf, textbookOf, type SubjectID } from './subjects';
import { at, chance, minute } from './time';

/** A lesson that was held on the classroom platform. `practice` is the short paper that the pupils answered during it, if any. */
export interface Lesson {
  id: number;
  classID: number;
  subject: SubjectID;
  teacher: number;
  title: string;
  /** The textbook section that the lesson covers. */
  section: string;
  /** The kind of lesson, as displayed. */
  kind: '新授课' | '练习课' | '复习课';
  period: number;
  start: number;
  end: number;
  practice?: Sitting;
}

const termDays = 119;
const periods = ['08:00', '08:50', '09:50', '10:40', '14:00', '14:50', '15:50', '16:40'];

/** The term's lessons so far, the latest first. */
export function lessonsOf(schoolClass: SchoolClass): Lesson[] {
  const { id: classID, gradeID, timetable } = schoolClass;
  return timetable
    .flatMap(({ subject, teacher, days, period }) => {
      const sections = sectionsOf(textbookOf(gradeID, subject));
      const held = Array.from({ length: termDays }, (_, index) => at(index - termDays + 1, periods[period - 1])).filter(
        (start) => days.includes(new Date(start).getDay()) && start + 45 * minute < Date.now(),
      );
      return held.map((start, turn): Lesson => {
        const share = (turn / held.length) * sections.length;
        const section = sections[Math.floor(share)]!.title;
        const isFirst = turn === 0 || Math.floor(((turn - 1) / held.length) * sections.length) < Math.floor(share);
        const kind = isFirst ? '新授课' : turn % 4 === 3 ? '复习课' : '练习课';
        const id = classID * 1000 + subject * 100 + turn;
        const end = start + 45 * minute;
        return {
          id,
          classID,
          subject,
          teacher,
          section,
          kind,
          period,
          start,
          end,
          title: isFirst ? section : `${section} ${kind}`,
          ...(turn % 2 === 0 && {
            practice: {
              id: id * 10,
              scene: Scene.practice,
              classID,
              title: `${section} 堂练`,
              given: start + 25 * minute,
              due: end,
              paper: paper(id * 10, subject, `${section} 堂练`, practise(gradeID, subject, section, turn, 3)),
            },
          }),
        };
      });
    })
    .sort((one, other) => other.start - one.start);
}

/** Returns a pupil's participation points in a lesson: `interaction` for answering questions, `exploration` for group work. */
export function pointsIn(lesson: Lesson, { uid, points }: Pupil) {
  const total = Math.round(points * (0.4 + chance(uid, lesson.id) * 1.2));
  const interaction = Math.round(total * 0.7);
  return { total, interaction, exploration: total - interaction };
}
