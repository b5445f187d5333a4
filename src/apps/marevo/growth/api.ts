/*
 * Reads and writes observations and reports through the request object that each `Classroom`
 * carries. The three reads use `jsonp` and pass the reply through `dataOf` with a shape, so
 * callers get typed data. The two writes use `post` and return its promise directly, which leaves
 * failure handling to the caller. A caller normally pages through the list, opens one entry by its
 * id, and then posts or deletes reports under it.
 */
import {
  dataOf,
  flag,
  id,
  listOf,
  maybe,
  maybeNumber,
  maybeText,
  number,
  shape,
  text,
  type Clean,
  type ID,
} from '@/core/requests';
import type { Classroom } from '@/kits/pupil';

/** Requests for observations (growth goals set by the school) and the family's reports on them. */

const retryOptions = { retryCount: 2, retryInterval: 3000 };
const host = { _host: 'TRACE3_HOST' } as const;
/**
 * Picks just these two fields, so that the rest of the classroom, such as its `request` object, is
 * not sent as parameters.
 */
const childOf = ({ uid, schoolTypeID }: Classroom) => ({ ...host, uid, schoolTypeID });

export const observationTypes = shape({ list: listOf(shape({ id, name: text })) });

export const getObservationTypes = async (classroom: Classroom) =>
  dataOf(
    observationTypes,
    await classroom.request.jsonp('observation/getObservationTypes', childOf(classroom), retryOptions),
  ).list;

export const observations = shape({
  list: listOf(shape({ id, name: text, note: text, isReach: maybeNumber })),
  /** Percentage of this type's observations that the child has reached (`userTotal` of `total`). Sent with the first page of the list. */
  rate: number,
  total: number,
  userTotal: number,
});

export const getObservations = async (classroom: Classroom, params: { typeID: ID; start: number; len: number }) =>
  dataOf(
    observations,
    await classroom.request.jsonp(
      'observation/getObservations',
      { ...childOf(classroom), isStat: 1, ...params },
      retryOptions,
    ),
  );

/**
 * The reply may carry no detail, so callers must handle an empty result, as `sendReport` does with
 * `?.list ?? []`.
 */
export const observationDetail = maybe(
  shape({
    name: text,
    note: text,
    isReach: flag,
    list: listOf(
      shape({
        id,
        name: text,
        note: text,
        studyTime: maybeNumber,
        certifier: maybeText,
        /** Comma-separated URLs of the report's attachments. */
        voucherPic: text,
      }),
    ),
  }),
);
export type ObservationDetail = NonNullable<Clean<typeof observationDetail>>;
export type Report = ObservationDetail['list'][number];

/**
 * Here `id` is the observation's id, whereas `deleteReport` sends a report's id under the same
 * key.
 */
export const getObservation = async (classroom: Classroom, observationID: ID) =>
  dataOf(
    observationDetail,
    await classroom.request.jsonp('observation/getObservationDetail', { ...childOf(classroom), id: observationID }),
  );

export const deleteReport = ({ request }: Classroom, reportID: ID) =>
  request.post('observation/delObservationUser', { ...host, id: reportID });

export interface NewReport {
  observationID: ID;
  name: string;
  note: string;
  studyTime: number;
  certifier: string;
  voucherPic: string;
}

/**
 * The report's fields are sent under their own names, so renaming a field of `NewReport` changes
 * the request.
 */
export const postReport = ({ request, uid }: Classroom, report: NewReport) =>
  request.post('observation/editObservationUser', { ...host, uid, ...report });
