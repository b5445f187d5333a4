import {
  dataOf,
  flag,
  id,
  listOf,
  maybe,
  maybeNumber,
  maybeText,
  number,
  requestSV,
  shape,
  text,
  type Clean,
  type ID,
} from '@/core/requests';

const _host = 'SVDA_HOST';
const schoolNotices = 2;

export const notice = shape({
  _id: id,
  title: text,
  /** The notice's text, as HTML. */
  message: text,
  date: number,
  senderName: text,
  typeName: text,
  isRead: flag,
  /** How the reader confirms the notice; see `ConfirmType`. */
  confirmType: number,
  confirmStatus: flag,
  confirmName: maybeText,
  confirmTime: maybeNumber,
  attachments: listOf(shape({ type: text, url: text, duration: number })),
});
export type Notice = Clean<typeof notice>;

export const ConfirmType = { byOpening: 0, byButton: 1, bySignature: 2 } as const;

export const noticeList = shape({ list: listOf(notice) });
export const noticeView = maybe(notice);

export const getNotices = async (isConfirmed: boolean | undefined, start: number, len: number) =>
  dataOf(
    noticeList,
    await requestSV.jsonp('news/listMsg', {
      _host,
      catalogID: schoolNotices,
      start,
      len,
      confirmStatus: isConfirmed === undefined ? undefined : Number(isConfirmed),
    }),
  ).list;

export const getNotice = async (_id: ID) => dataOf(noticeView, await requestSV.jsonp('news/viewMsg', { _host, _id }));

export const readNotice = (_id: ID) => requestSV.jsonp('news/readMsg', { _host, _id });

/** Confirms a notice. `confirmImgUrl` is the signature image's URL, if the notice requires one. */
export const confirmNotice = (_id: ID, confirmImgUrl?: string) =>
  requestSV.jsonp('news/confirmMessage', { _host, _id, confirmImgUrl });
