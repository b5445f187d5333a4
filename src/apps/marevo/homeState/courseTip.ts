import type { ChildRecord } from '@/core/session';
import { localStorage } from '@/core/storage';

/** A child's course tip on this device; empty unless the parent has closed it. */
interface CourseTip {
  isShowBox?: boolean;
  /** The midnight until which it stays closed. */
  endTime?: string;
}

const storageKey = 'tipCourse';
export const nextMidnight = () => new Date().setHours(24, 0, 0, 0);

export const tipOf = (uid?: ChildRecord['uid']) => localStorage.getObject<Record<string, CourseTip>>(storageKey)[String(uid)];
export const keepTip = (uid: ChildRecord['uid'], tip: CourseTip) =>
  localStorage.set(storageKey, { ...localStorage.getObject(storageKey), [uid]: tip });

/** The parent has closed the child's tip today. */
export function isTipClosed(uid?: ChildRecord['uid']) {
  const { isShowBox, endTime } = tipOf(uid) ?? {};
  return !isShowBox && Number(endTime) === nextMidnight();
}
