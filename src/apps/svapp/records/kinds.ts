import { pupil } from '@/kits/pupil';

/** The kinds of study that are recorded, by the platform's numbers. */
export enum StudyKind { strengthening = 101, checkAndFill = 104, review = 105 }

const primary = 1;
const junior = 2;

export function kindNames(): Record<number, string> {
  const names: Record<number, string> = { [StudyKind.strengthening]: '考点强化', [StudyKind.checkAndFill]: '考点查补' };
  const stage = pupil.record?.schoolTypeID;
  // Primary schools end without a great exam.
  if (stage !== primary) names[StudyKind.review] = stage === junior ? '中考总复习' : '高考总复习';
  return names;
}
