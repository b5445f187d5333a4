import { flag, listOf, maybe, maybeId, maybeNumber, maybeText, shape, type ID } from '@/core/requests';
import type { RunEntry } from './run';

/** A practice run as the academy returns it. It is passed in URLs, so it holds only ids and a short title. */
export interface ExerciseSet {
  situation: RunEntry[];
  examID?: ID;
  /** Id of the pupil's answer record for the run. */
  aeid?: ID;
  scheduleID?: ID;
  taskScheduleID?: ID;
  /**
   * `wrongID` is the wrong-question entry for which similar questions are being practised,
   * and `nextWrongID` is the next entry. Only set in such a practice.
   */
  wrongID?: ID;
  nextWrongID?: ID;
  tagID?: ID;
  type?: number;
  scheduleType?: number;
  title?: string;
}

const entries = listOf(shape({ eid: maybeId, id: maybeId, aqid: maybeId, needSelf: flag, reviewContentID: maybeId }));
const exam = { examID: maybeId, aeid: maybeId, situation: maybe(entries) };

const reply = shape({
  ...exam,
  eid: maybeId,
  scheduleID: maybeId,
  taskScheduleID: maybeId,
  wrongID: maybeId,
  nextWrongID: maybeId,
  tagID: maybeId,
  type: maybeNumber,
  scheduleType: maybeNumber,
  title: maybeText,
  tagInfo: maybe(shape({ name: maybeText })),
  reviewedExercise: maybe(entries),
  exercise: maybe(entries),
  content: maybe(shape({ exercise: maybe(shape(exam)) })),
});

/**
 * Parses an `ExerciseSet` from any of the academy's replies, which put the exercise
 * list in different fields. Also accepts an already parsed set.
 */
export function readExerciseSet(data: unknown): ExerciseSet {
  const { eid, tagInfo, reviewedExercise, exercise, content, ...set } = reply(data);
  const inner = content?.exercise;
  return {
    ...set,
    examID: inner?.examID ?? set.examID ?? eid,
    aeid: inner?.aeid ?? set.aeid,
    title: set.title ?? tagInfo?.name,
    situation: (inner?.situation ?? set.situation ?? reviewedExercise ?? exercise ?? []).flatMap(
      ({ id, eid: own = id, aqid, ...entry }) =>
        own === undefined ? [] : [{ ...entry, eid: own, aqid: Number(aqid) === 0 ? undefined : aqid }],
    ),
  };
}
