import { maybeId, maybeText } from '@/core/requests';

/** List fields of a lesson on an external video platform: its id, the player's URL and the viewer's name. */
export const outsideLesson = { swlid: maybeId, host: maybeText, uname: maybeText };
