import {
  anything,
  createService,
  dataOf,
  flag,
  id,
  listOf,
  maybe,
  maybeId,
  maybeNumber,
  number,
  requestSV,
  shape,
  text,
  type Clean,
  type ID,
  type RequestFailure,
} from '@/core/requests';
import { hasLostSession } from '@/core/requests/lostSession';
import { useUser } from '@/core/session';
import { getClassroom, useFamily, type Classroom } from '@/kits/pupil';

const _host = 'SVDA_HOST';

export const systemMessage = shape({
  _id: id,
  typeID: number,
  subTypeID: number,
  typeName: text,
  /** The message's text, as HTML. */
  message: text,
  date: number,
  isRead: flag,
  /** The classroom uid of the child that the message is about. */
  childID: maybeId,
  /** For homework messages: the assignment's id. */
  value: maybeId,
  /** Id of the child's answer record, in messages about a test or an exam. */
  aeid: maybeId,
  examID: maybeId,
  scanid: maybeId,
  aeStatus: flag,
  submitStatus: flag,
  examinationID: maybeId,
  /** Id of the school notice that the message refers to. */
  parentMongoID: maybeId,
  purchaseStatus: maybeNumber,
  purchaseData: anything,
  studentReportMongoID: maybeId,
});
export type SystemMessage = Clean<typeof systemMessage>;

export const messageList = shape({ list: listOf(systemMessage) });
export const messageView = maybe(systemMessage);

export const getMessages = async (start: number, len: number) =>
  dataOf(messageList, await requestSV.jsonp('news/listMsg', { _host, start, len })).list;

export const getMessage = async (_id: ID) => dataOf(messageView, await requestSV.jsonp('news/viewMsg', { _host, _id }));

export const readMessage = (_id: ID) => requestSV.jsonp('news/readMsg', { _host, _id });

/**
 * Deletes a message. The request goes to the classroom platform, but with the parent's session. If the school's server
 * refuses that one, the request is sent again with the child's.
 */
export async function deleteMessage(_id: ID) {
  const { request } = useFamily().childS?.bvinfo
    ? await getClassroom()
    : { request: createService({ host: 'BV_HOST' }) };
  try {
    await request.post('news/delMsg', { _id, ssk: useUser().user.ssk });
  } catch (failure) {
    if (!hasLostSession(failure as RequestFailure)) throw failure;
    await request.post('news/delMsg', { _id });
  }
}

export const readReport = ({ request }: Classroom, _id?: ID) => request.jsonp('study/readStudentReport', { _id });
