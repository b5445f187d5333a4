import { reactive } from 'vue';
import type { ID } from '@/core/requests';
import { serviceManager } from '@/core/storage/serviceManager';
import { pupil } from '@/kits/pupil';
import { getUnit, type UnitPage } from './api';
import { StepType } from './steps';

interface PupilsCourse {
  /** The unit that was last opened for this pupil. */
  task: { scheduleID?: ID };
  /** Loaded units by `scheduleID`; null until the first is loaded. */
  thematicList: Record<string, UnitPage> | null;
  /** For each section's `tagID`: the step types whose reports have been viewed. */
  DK_list: Record<string, number[]>;
}

const courses = reactive(new Map<string, PupilsCourse>());
serviceManager.addService({ clearCache: () => courses.clear() });

/** Returns the current pupil's cache, which the course's screens share. */
export function tabsCache(): PupilsCourse {
  const uid = String(pupil.uid);
  if (!courses.has(uid)) courses.set(uid, { task: {}, thematicList: null, DK_list: {} });
  return courses.get(uid)!;
}

/** Returns a unit's name, if the unit has been loaded. */
export const unitName = (scheduleID: ID = '') => tabsCache().thematicList?.[scheduleID]?.task.title;

/** Reloads a unit into the cache. */
export async function refreshUnit(scheduleID: ID) {
  const course = tabsCache();
  const page = await getUnit(scheduleID);
  (course.thematicList ??= {})[scheduleID] = page;
}

/**
 * Records that the report of a section's step was viewed. Returns true if the section is now complete:
 * that takes the example step's report, plus the diagnosis or variant step's.
 */
export function readReport(tagID: ID, type: number) {
  const read = (tabsCache().DK_list[tagID] ??= []);
  read.push(type);
  return read.includes(StepType.example) && (read.includes(StepType.diagnosis) || read.includes(StepType.variant));
}
