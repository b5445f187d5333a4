import { link, type Link } from '@/core/navigation';
import type { ID } from '@/core/requests';
import { pupil } from '@/kits/pupil';

/** Returns the link to the diagnosis of the pupil's weak points in one subject of an exam. */
export const diagnosis = ({ id, uid = pupil.record?.bvinfo?.uid, from }: { id?: ID; uid?: ID; from: string }): Link =>
  link('main.knowledgeDiagnosis', { id, uid, from });
