import { link } from '@/core/navigation';
import type { Letter } from './api';

/** Where a listed letter is read and answered. */
export const placeOf = ({ id, letterType, opposite }: Letter) => link('main.inboxMsgDet', { type: letterType, uid: opposite.uid, id, name: opposite.name });
