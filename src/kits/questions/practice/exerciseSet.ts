import { flag, listOf, maybe, maybeId, maybeNumber, maybeText, shape, type ID } from '@/core/requests';
import type { RunEntry } from './run';

/** A run as the academy hands it out. It travels in addresses: nothing but ids and a short title. */
export interface ExerciseSet {
  situation: RunEntry[];
  examID?: ID;
  /** The pupil's record of the run. */
  aeid?: ID;
  scheduleID?: ID;
  taskScheduleID?: ID;
  /** The wrong question that the exercises are like, and the one after it. */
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
  eid: maybeId, scheduleID: maybeId, taskScheduleID: maybeId, wrongID: maybeId, nextWrongID: maybeId, tagID: maybeId,
  type: maybeNumber, scheduleType: maybeNumber, title: maybeText,
  tagInfo: maybe(shape({ name: maybeText })),
  reviewedExercise: maybe(entries),
  exercise: maybe(entries),
  content: maybe(shape({ exercise: maybe(shape(exam)) })),
});

/** A run from any of the academy's replies, each of which has its list in a place of its own; also one that was read before. */
export function setOf(data: unknown): ExerciseSet {
  const { eid, tagInfo, reviewedExercise, exercise, content, ...set } = reply(data);
  const inner = content?.exercise;
  return {
    ...set,
    examID: inner?.examID ?? set.examID ?? eid,
    aeid: inner?.aeid ?? set.aeid,
    title: set.title ?? tagInfo?.name,
    situation: (inner?.situation ?? set.situation ?? reviewedExercise ?? exercise ?? []).flatMap(({ id, eid: own = id, aqid, ...entry }) =>
      (own === undefined ? [] : [{ ...entry, eid: own, aqid: Number(aqid) === 0 ? undefined : aqid }])),
  };
}
