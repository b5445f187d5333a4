import type { ID } from '@/core/requests';
import { SchoolStage } from '@/core/session';
import { scrollSelect } from '@/ui/pickers/scrollSelect';

/** A pupil's school year, as stored in the account. Senior pupils also have a stream (`subSubject`), such as science or arts. */
export interface Grade {
  schoolTypeID?: number;
  gradeID?: number;
  gradeName?: string;
  subSubjectID?: number;
  subSubject?: string;
}

/**
 * Formats the school year and stream, e.g. "初二" or "高一文科". Some accounts' `subSubject`
 * already starts with the year's name, so the name isn't added again.
 */
export const gradeText = ({ gradeName = '', subSubject = '' }: Grade) =>
  subSubject.startsWith(gradeName) ? subSubject || gradeName : gradeName + subSubject;

/** Returns the school stage of a school year. */
export function schoolTypeOf(gradeID: number) {
  if (gradeID <= 6) return SchoolStage.primary;
  return gradeID <= 9 ? SchoolStage.junior : SchoolStage.senior;
}

const idOf = (id?: ID) => (id ? Number(id) : undefined);

/**
 * Opens the grade picker at the current grade or, if there is none, at the current school stage. Resolves with
 * undefined if the user cancels.
 */
export async function pickGrade(
  { schoolTypeID, gradeID, subSubjectID }: Grade = {},
  stages?: number[],
): Promise<(Required<Pick<Grade, 'gradeID' | 'gradeName'>> & Grade) | undefined> {
  const chosen = await scrollSelect.grade(stages, gradeID, subSubjectID, schoolTypeID);
  if (!chosen) return undefined;
  const [, gradeName = '', subSubject] = chosen.names;
  return {
    gradeID: Number(chosen.gradeID),
    gradeName,
    subSubjectID: idOf(chosen.trackID),
    subSubject: subSubject || undefined,
  };
}
