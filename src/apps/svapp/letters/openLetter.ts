import { link } from '@/core/navigation';
import type { Letter } from './api';

/** Returns the link to a letter's conversation. */
export const placeOf = ({ id, letterType, opposite }: Letter) =>
  link('main.inboxMsgDet', { type: letterType, uid: opposite.uid, id, name: opposite.name });
