import {
  dataOf,
  flag,
  id,
  listOf,
  maybe,
  maybeId,
  maybeNumber,
  number,
  mapOf,
  shape,
  text,
  type Clean,
  type ID,
} from '@/core/requests';
import type { Classroom } from '@/kits/pupil';

export const situation = maybe(
  shape({ situation: listOf(shape({ subjectID: maybeId, subject: text, total: number })) }),
);
export type SubjectRow = NonNullable<Clean<typeof situation>>['situation'][number];

/** Loads the subjects in which the pupil has wrong questions. */
export const getSubjects = async ({ request }: Classroom, uid: ID) =>
  dataOf(situation, await request.jsonp('wrong/situation', { uid }))?.situation ?? [];

/**
 * Statistics of the causes of mistakes. `type` maps each cause id to its name.
 * `analysis` maps it to the number of questions with that cause.
 */
export const causeRecord = maybe(
  shape({
    type: mapOf(text),
    analysis: mapOf(number),
    sections: listOf(shape({ name: text })),
  }),
);

export const getCauses = async ({ request }: Classroom, params: { uid: ID; subjectID?: ID }) =>
  dataOf(causeRecord, await request.jsonp('wrong/analysis', params));

export const wrongList = maybe(
  shape({
    /** Number of questions not reviewed yet. `reviewed` counts the others. */
    unreview: number,
    reviewed: number,
    list: listOf(
      shape({
        wrongID: id,
        type: number,
        /** Difficulty, from 1 to 10. */
        diff: number,
        wrongCount: number,
        text,
        date: maybeNumber,
        /** The homework, tests or exams in which the question was answered wrongly. */
        fromAll: listOf(shape({ name: text, time: maybeNumber })),
        isReview: flag,
      }),
    ),
  }),
);
export type WrongRow = NonNullable<Clean<typeof wrongList>>['list'][number];

export const deleteWrong = ({ request }: Classroom, wrongID: ID) => request.jsonp('wrong/delete', { wrongID });

export const getWrongList = async ({ request }: Classroom, params: object) =>
  dataOf(wrongList, await request.jsonp('wrong/list', { wrongInt: 1, ...params }));
