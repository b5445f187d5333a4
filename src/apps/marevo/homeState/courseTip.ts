import type { ChildRecord } from '@/core/session';
import { localStorage } from '@/core/storage';

/** Stored state of a child's course hint. Empty unless the parent has closed the hint. */
interface CourseTip {
  isShowBox?: boolean;
  /** Timestamp of the midnight until which the hint stays closed. */
  endTime?: string;
}

const storageKey = 'tipCourse';
export const nextMidnight = () => new Date().setHours(24, 0, 0, 0);

export const tipOf = (uid?: ChildRecord['uid']) =>
  localStorage.getObject<Record<string, CourseTip>>(storageKey)[String(uid)];
export const keepTip = (uid: ChildRecord['uid'], tip: CourseTip) =>
  localStorage.set(storageKey, { ...localStorage.getObject(storageKey), [uid]: tip });

/** True if the parent has closed this child's hint today. */
export function isTipClosed(uid?: ChildRecord['uid']) {
  const { isShowBox, endTime } = tipOf(uid) ?? {};
  return !isShowBox && Number(endTime) === nextMidnight();
}
