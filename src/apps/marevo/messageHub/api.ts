import { dataOf, id, listOf, maybe, maybeText, number, requestSV, shape, text, type Clean } from '@/core/requests';

const _host = 'SVDA_HOST';

const latest = maybe(shape({ date: number, title: text }));
export const summary = shape({
  classMsg: shape({ lastMsg: latest, unreadCount: number }),
  appraise: shape({ lastAppraise: latest, unreadCount: number }),
});
export type Summary = Clean<typeof summary>;

const dialogue = shape({
  dialogueID: id,
  unreadnum: number,
  contactUser: shape({ realName: text, portrait: maybeText }),
  lastMsg: maybe(shape({ date: number, message: text, messageType: number })),
});
export type Dialogue = Clean<typeof dialogue>;
export const dialogueList = shape({ unreadTotal: number, list: listOf(dialogue) });

/** Loads the latest notice and appraisal, with their unread counts. */
export const getSummary = async () => dataOf(summary, await requestSV.jsonp('message/homePage', { _host }));

export const getDialogues = async (start: number, len: number) =>
  dataOf(dialogueList, await requestSV.jsonp('chatMessage/dialogueList', { _host, start, len })).list;
