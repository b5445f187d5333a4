import type { ID } from '@/core/requests';
import { scrollSelect } from '@/ui/pickers/scrollSelect';

/** A person's grade, and for senior grades the stream, as the accounts carry them. */
export interface Grade {
  gradeID?: number;
  gradeName?: string;
  subSubjectID?: number;
  subSubject?: string;
}

/** "初二", "高一文科". Some accounts name the grade in the stream once more. */
export const gradeText = ({ gradeName = '', subSubject = '' }: Grade) =>
  (subSubject.startsWith(gradeName) ? subSubject || gradeName : gradeName + subSubject);

/** 1 primary, 2 junior, 3 senior. */
export function schoolTypeOf(gradeID: number) {
  if (gradeID <= 6) return 1;
  return gradeID <= 9 ? 2 : 3;
}

const idOf = (id?: ID) => (id ? Number(id) : undefined);

/** Asks for a grade, beginning with the present one; resolves with nothing when the user turns away. */
export async function pickGrade({ gradeID, subSubjectID }: Grade = {}, stages?: number[]): Promise<Required<Pick<Grade, 'gradeID' | 'gradeName'>> & Grade | undefined> {
  const chosen = await scrollSelect.grade(stages, gradeID, subSubjectID);
  if (!chosen) return undefined;
  const [, gradeName = '', subSubject] = chosen.names;
  return { gradeID: Number(chosen.gradeID), gradeName, subSubjectID: idOf(chosen.trackID), subSubject: subSubject || undefined };
}
