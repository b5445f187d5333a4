import { dataOf, id, listOf, number, shape, text, type ID, type RequestService } from '@/core/requests';

const person = shape({ title: text });

const sent = shape({ id, date: number, text, opposite: listOf(person) });
const received = shape({ recordId: id, date: number, text, opposite: person });
export const sentList = shape({ list: listOf(sent) });
export const receivedList = shape({ list: listOf(received) });

export interface Appraisal {
  id: ID;
  date: number;
  text: string;
  /** For a sent appraisal, the receivers' names; for a received one, the sender's name. */
  people: string[];
}

export type Direction = 'sent' | 'received';

/**
 * Passing `uid: null` makes a request as the parent instead of for one child. That is
 * needed because the appraisal lists cover all of a parent's children.
 */
const uid = null;

/** Requests for listing and deleting the sent and received appraisals of a pupil's conduct. */
export const directions = {
  sent: {
    async list(request: RequestService, start: number, len: number): Promise<Appraisal[]> {
      const { list } = dataOf(sentList, await request.jsonp('appraise/sendList', { uid, start, len }));
      return list.map(({ opposite, ...one }) => ({ ...one, people: opposite.map(({ title }) => title) }));
    },
    remove: (request: RequestService, { id: sentID }: Appraisal) =>
      request.jsonp('appraise/delSend', { uid, id: sentID }),
  },
  received: {
    async list(request: RequestService, start: number, len: number): Promise<Appraisal[]> {
      const { list } = dataOf(receivedList, await request.jsonp('appraise/recieptionList', { uid, start, len }));
      return list.map(({ recordId, opposite, ...one }) => ({ ...one, id: recordId, people: [opposite.title] }));
    },
    remove: (request: RequestService, { id: recordId }: Appraisal) =>
      request.jsonp('appraise/delRecieption', { uid, recordId }),
  },
};

export const sendAppraisal = (request: RequestService, words: string, receiver: ID[]) =>
  request.jsonp('appraise/send', { uid, data: { appraise: [{ text: words, receiver }] } });
