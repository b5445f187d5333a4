import type { ChildRecord } from '@/core/session';
import type { Area } from '@/kits/people/schooling/areas';
import type { Grade } from '@/kits/people/schooling/grades';

export interface ChildDraft {
  /** 1 a boy, 2 a girl. */
  sex?: number;
  name: string;
  grade: Grade;
  area: Area;
}

/** Fills a draft from the child's existing record. */
export function draftOf({
  sex,
  realName = '',
  gradeID,
  gradeName,
  subSubjectID,
  subSubject,
  areaID,
  area,
}: ChildRecord): ChildDraft {
  return {
    sex: sex || undefined,
    name: realName,
    grade: { gradeID, gradeName, subSubjectID, subSubject },
    area: { areaID, area },
  };
}

/** Converts a draft to the platform's request fields. */
export const childFields = ({ sex, name, grade, area }: ChildDraft) => ({
  sex,
  name,
  gradeID: grade.gradeID,
  areaID: area.areaID,
  peopleSub: grade.subSubjectID,
});
