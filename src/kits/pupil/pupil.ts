import type { Link } from '@/core/navigation';
import { useAppProfile, type PupilWords } from '@/core/profile';
import { createService, sameId, type ID, type RequestService } from '@/core/requests';
import { sessions, useUser, type ChildRecord } from '@/core/session';

/** Returns a child's display name, preferring the real name from the classroom account. */
export const childName = (child?: ChildRecord) =>
  child?.bvinfo?.realName ?? child?.realName ?? child?.name ?? child?.bvinfo?.uname ?? '';

/** Creates a request service bound to the current pupil. Its requests and retries use the same pupil even if the selection has changed. */
export function asPupil() {
  const { current, find } = useAppProfile().pupil;
  const uid = current()?.uid;
  return createService({
    host: 'SV_HOST',
    session: () => (uid === undefined ? sessions.ssk : (find(uid)?.ssk ?? sessions.ssk)),
    isInUse: () => sameId(current()?.uid, uid),
  });
}

/** Sends requests to the academy platform as the pupil, or as the signed-in user if there is no pupil. */
export const requestPV: RequestService = {
  jsonp: (...call) => asPupil().jsonp(...call),
  post: (...call) => asPupil().post(...call),
};

export interface Pupil {
  /** The pupil's account record; undefined if the parent has no child yet. */
  readonly record?: ChildRecord;
  /** The pupil's uid on the academy platform. */
  readonly uid?: ID;
  /**
   * The id by which tutors, orders and scores refer to the pupil. If the pupil is the signed-in user, it is the
   * account's `id` (unless the app's profile sets `isKnownByUid`). Otherwise it is `uid`.
   */
  readonly accountID?: ID;
  readonly name: string;
  /** True if the signed-in user is the pupil, not a parent. */
  readonly isSelf: boolean;
  readonly request: RequestService;
  /** True if the pupil has the academy's score-raising course. */
  readonly hasBought: boolean;
  /** Link to the screen that sells the score-raising course. Absent in apps that don't sell it. */
  readonly offer?: Link;
  /** True if the signed-in user may answer, hand in and score for the pupil; otherwise screens are read-only. */
  readonly mayAct: boolean;
  readonly words: PupilWords;
  /** Heading above a marked answer, e.g. "我的答案". */
  readonly answerTitle: string;
}

/**
 * The pupil that the screens are about: the child that a parent has selected, or else
 * the signed-in account. Its properties follow the selection.
 */
export const pupil: Pupil = {
  get record() {
    return useAppProfile().pupil.current();
  },
  get uid() {
    return this.record?.uid;
  },
  get accountID() {
    return (this.isSelf && !useAppProfile().pupil.isKnownByUid ? useUser().info?.id : undefined) ?? this.uid;
  },
  get name() {
    return childName(this.record);
  },
  get isSelf() {
    return sameId(useUser().info?.uid, this.uid);
  },
  request: requestPV,
  get hasBought() {
    return Boolean(this.record?.isBuyCourse);
  },
  get offer() {
    return useAppProfile().pupil.offer;
  },
  get mayAct() {
    return useAppProfile().pupil.mayAct();
  },
  get words() {
    return useAppProfile().pupil.words;
  },
  get answerTitle() {
    return this.words.markedAnswer ?? `${this.name}的答案`;
  },
};

/** Returns the text for an empty list: `text` normally, or a hint if the pupil has no account on the classroom platform. */
export const classroomEmptyText = (text: string) => (pupil.record?.bvinfo ? text : pupil.words.noClassroom);
