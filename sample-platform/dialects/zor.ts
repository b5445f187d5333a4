import type { Dialect } from './dialect';

const teacher = '2';

export const zor: Dialect = {
  // Only who may lead a class is asked for in the classroom.
  'dsapi/class/getMember': { takes: ({ type }) => type === teacher },
  // Teachers choose a grade, families have the exams of the child's own year.
  'tms/exam/getExaminationList': { takes: ({ year, gradeID }) => Number(year) > 2000 || gradeID !== undefined },
  // A plan's place is told by titles alone.
  'teachingV3/prepare/view': { lacks: ['textbookID', 'tagID', 'description', 'attribute.tags.id'] },
  'teachingV3/review/getExpendWeike': { lacks: ['video.type'] },
  'teachingV3/classStat/getAnswerUser': { calls: { 'list.uname': 'name' } },
};
