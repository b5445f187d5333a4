import { maybeId, maybeText } from '@/core/requests';

/** What lists tell of a lesson that an outside video platform plays: its id, the player's address, the viewer's name. */
export const outsideLesson = { swlid: maybeId, host: maybeText, uname: maybeText };
