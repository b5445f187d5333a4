import { maybeId, maybeText } from '@/core/requests';

/**
 * Shape fields for a lesson on an external video platform: `swlid` is its id, `host`
 * the player's URL, and `uname` the name of the user who watches.
 */
export const outsideLesson = { swlid: maybeId, host: maybeText, uname: maybeText };
