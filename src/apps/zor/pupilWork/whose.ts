import { pupil } from '@/kits/pupil';

/** Parents ask for a child by name; pupils need not say who they are. */
export const childAsked = () => ({ uid: pupil.isSelf ? undefined : pupil.record?.bvinfo?.uid });
