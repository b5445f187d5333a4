import {
  dataOf,
  flag,
  id,
  listOf,
  maybe,
  maybeId,
  maybeNumber,
  number,
  sameId,
  shape,
  text,
  type Clean,
  type ID,
} from '@/core/requests';
import type { DateValue } from '@/core/text/time';
import { requestPV } from '@/kits/pupil';
import { PracticeModule } from '@/kits/questions/practice/practiceModule';
import { strengtheningOptions } from './options';

/** An exam point, which is a knowledge point that the exam tests. `status` is 0 if it was not begun, 1 if it has been practised. */
const point = shape({
  tagID: id,
  name: text,
  status: number,
  scheduleID: maybeId,
  lastScoreRate: maybeNumber,
  isFree: flag,
});
export type StrengthenPoint = Clean<typeof point>;

const group = shape({ parentID: maybeId, name: text, childNode: listOf(point) });
const area = shape({ id: maybeId, name: text, isFree: flag, childNode: listOf(group) });
export const pointTree = shape({ tagList: listOf(area) });

/** A group of exam points. `isForeign` is true if it belongs to another area: its points can be practised here, but don't count. */
type PointGroup = Clean<typeof group> & { isForeign?: boolean };

/** An area of the subject. */
export type PointArea = Omit<Clean<typeof area>, 'childNode'> & { id: ID; childNode: PointGroup[] };

/**
 * Loads the subject's areas. If `scheduleID` is omitted, loads those of the pupil's
 * school stage. If an area has no id, its index is used as the id.
 */
export async function getAreas(scheduleID?: ID): Promise<PointArea[]> {
  const { tagList } = dataOf(pointTree, await requestPV.jsonp('passer/tagIndex', { scheduleID }));
  return tagList.map((one, index) => ({
    ...one,
    id: one.id ?? index,
    childNode: one.childNode.map((found) => ({
      ...found,
      isForeign: found.parentID !== undefined && one.id !== undefined && !sameId(found.parentID, one.id),
    })),
  }));
}

const date = maybe<DateValue, string | number>((value) => value as DateValue);
const run = shape({ scoreRate: number, value: maybeId, date });
export type PointRun = Clean<typeof run>;

export const pointRuns = shape({ doing: maybe(run), record: listOf(run) });
export type PointRuns = Clean<typeof pointRuns>;

export const getRuns = async (tagID?: ID, scheduleID?: ID) =>
  dataOf(pointRuns, await requestPV.jsonp('study/record', { tagID, type: PracticeModule.examPoint, scheduleID }));

export const runReport = maybe(
  shape({
    title: text,
    scoreRate: maybeNumber,
    score: maybeNumber,
    /** Time spent on the practice, in seconds. */
    duration: maybeNumber,
    examID: maybeId,
    /** Schedule id of the practised point. */
    curScheduleID: maybeId,
    /** Schedule id of the next point. */
    nextScheduleID: maybeId,
    /** Schedule id of the list of all points. */
    scheduleID: maybeId,
    situation: listOf(shape({ eid: id, aqid: maybeId, right: maybeNumber })),
  }),
);
export type RunReport = NonNullable<Clean<typeof runReport>>;

export const getReport = async (aeid?: ID) => dataOf(runReport, await requestPV.jsonp('passer/report', { aeid }));

export const startRun = async (scheduleID?: ID) =>
  (await requestPV.jsonp(strengtheningOptions.chosen.startRoute, { scheduleID })).data;
