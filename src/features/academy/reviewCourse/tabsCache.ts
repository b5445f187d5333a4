import { reactive } from 'vue';
import type { ID } from '@/core/requests';
import { serviceManager } from '@/core/storage/serviceManager';
import { pupil } from '@/kits/pupil';
import { getUnit, type UnitPage } from './api';
import { StepType } from './steps';

interface PupilsCourse {
  /** The unit the pupil's course was last opened at. */
  task: { scheduleID?: ID };
  /** Units that have been loaded, by their schedules; null before the first one. */
  thematicList: Record<string, UnitPage> | null;
  /** By section: the kinds of practice whose reports have been read. */
  DK_list: Record<string, number[]>;
}

const courses = reactive(new Map<string, PupilsCourse>());
serviceManager.addService({ clearCache: () => courses.clear() });

/** What the screens of the course share about the pupil they are open for. */
export function tabsCache(): PupilsCourse {
  const uid = String(pupil.uid);
  if (!courses.has(uid)) courses.set(uid, { task: {}, thematicList: null, DK_list: {} });
  return courses.get(uid)!;
}

/** Returns a unit's name, if the unit has been loaded. */
export const unitName = (scheduleID: ID = '') => tabsCache().thematicList?.[scheduleID]?.task.title;

/** Loads a unit anew and keeps it for the screens that show it. */
export async function refreshUnit(scheduleID: ID) {
  const course = tabsCache();
  const page = await getUnit(scheduleID);
  (course.thematicList ??= {})[scheduleID] = page;
}

/** Notes that a practice's report has been read; tells whether this completes its section. */
export function readReport(tagID: ID, type: number) {
  const read = tabsCache().DK_list[tagID] ??= [];
  read.push(type);
  return read.includes(StepType.example) && (read.includes(StepType.diagnosis) || read.includes(StepType.variant));
}
