import { schoolTypeOf } from '@/kits/people/schooling/grades';

const names = [
  '小学一年级',
  '小学二年级',
  '小学三年级',
  '小学四年级',
  '小学五年级',
  '小学六年级',
  '初中一年级',
  '初中二年级',
  '初中三年级',
  '高中一年级',
  '高中二年级',
  '高中三年级',
];

const all = names.map((name, index) => ({ id: index + 1, name }));

export const gradeName = (grade: number) => names[grade - 1] ?? '';

/** Returns the grades that belong to any given `SchoolStage`. */
export const gradesOf = (stages: number[]) => all.filter(({ id }) => stages.includes(schoolTypeOf(id)));
