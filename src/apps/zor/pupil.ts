import { appConf } from '@/core/config/appConf';
import { runMode } from '@/core/config/runMode';
import type { PupilSource } from '@/core/profile';
import { createService, type ID } from '@/core/requests';
import { classroomAccount, Role, useUser, type ChildRecord, type ClassroomAccount } from '@/core/session';
import { childName, childOfParent, ownPupil } from '@/kits/pupil';
import { roleOf } from './roles';

const isParent = () => roleOf() === Role.parent;
const whose = () => (isParent() ? childOfParent : ownPupil);

/** Returns the account's own classroom session. When zor runs inside the main app, there is none. */
const classroomSession = () => (runMode() === 'inside' ? undefined : useUser().info?.bvssk);

/** Returns the service for a parent's own classroom requests. They don't need a child with a classroom account. */
export const parentService = () =>
  classroomSession() ? createService({ host: 'BV_HOST', session: classroomSession }) : undefined;

/** Returns the pupil's record with the classroom account (`bvinfo`) added; it is undefined without a classroom session. */
function withClassroom(record: ChildRecord | undefined): ChildRecord | undefined {
  if (!record) return undefined;
  const { id } = useUser().info!;
  const ssk = classroomSession();
  const uid = isParent() ? record.bvinfo?.uid : (id ?? record.uid);
  const isThere = ssk && uid;
  const userYear = record.bvinfo?.userYear ?? record.userYear;
  const bvinfo = isThere
    ? (classroomAccount({ ...record.bvinfo, uid, userYear, ssk, host: appConf.domain }) as ClassroomAccount)
    : undefined;
  return { ...record, bvinfo };
}

/** Defines `pupil` for zor: the account itself for pupils and teachers, the selected child (read-only) for a parent. */
export const pupil: PupilSource = {
  current: () => withClassroom(whose().current()),
  select: (uid: ID) => isParent() && childOfParent.select?.(uid),
  find: (uid) => withClassroom(whose().find(uid)),
  isAskedFor: isParent,
  isKnownByUid: true,
  mayAct: () => !isParent(),
  get words() {
    const { words } = whose();
    if (roleOf() === Role.teacher) return { ...words, answer: 'TA的答案', markedAnswer: 'TA的答案' };
    return isParent() ? { ...words, answer: `${childName(childOfParent.current())}的答案` } : words;
  },
};
