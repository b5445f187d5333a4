import type { Link } from '@/core/navigation';
import { useProfile, type PupilWords } from '@/core/profile';
import { createService, sameId, type ID, type RequestService } from '@/core/requests';
import { sessions, useUser, type ChildRecord } from '@/core/session';

/** What somebody is called at school, else at home. */
export const childName = (child?: ChildRecord) => child?.bvinfo?.realName ?? child?.realName ?? child?.name ?? child?.bvinfo?.uname ?? '';

/** Each call stays that of the pupil for whom it was made, also when it has to be repeated. */
function asPupil() {
  const { current, find } = useProfile().pupil;
  const uid = current()?.uid;
  return createService({
    host: 'SV_HOST',
    session: () => (uid === undefined ? sessions.ssk : find(uid)?.ssk ?? sessions.ssk),
    isInUse: () => sameId(current()?.uid, uid),
  });
}

/** The academy platform, as the pupil; as who is signed in where there is none. */
export const requestPV: RequestService = {
  jsonp: (...call) => asPupil().jsonp(...call),
  post: (...call) => asPupil().post(...call),
};

export interface Pupil {
  /** Absent where a parent has no child yet. */
  readonly record?: ChildRecord;
  /** On the academy platform. */
  readonly uid?: ID;
  /** The number of the pupil's own account, by which tutors, orders and scores know the pupil. A parent knows the uid alone. */
  readonly accountID?: ID;
  readonly name: string;
  /** Nobody else holds the phone: the pupil is signed in. */
  readonly isSelf: boolean;
  readonly request: RequestService;
  /** The academy's score-raising course is the pupil's. */
  readonly hasBought: boolean;
  /** Where that course is bought. */
  readonly offer: Link;
  /** Whoever is signed in may answer, hand in and score; others only read. */
  readonly mayAct: boolean;
  readonly words: PupilWords;
  /** Whose answer it is, over a marked one. */
  readonly answerTitle: string;
}

/**
 * Whom the screens are about: the child that a parent has selected, else the signed-in
 * account itself. What it tells changes with the selection.
 */
export const pupil: Pupil = {
  get record() { return useProfile().pupil.current(); },
  get uid() { return this.record?.uid; },
  get accountID() { return (this.isSelf && !useProfile().pupil.isKnownByUid ? useUser().info?.id : undefined) ?? this.uid; },
  get name() { return childName(this.record); },
  get isSelf() { return sameId(useUser().info?.uid, this.uid); },
  request: requestPV,
  get hasBought() { return Boolean(this.record?.isBuyCourse); },
  get offer() { return useProfile().pupil.offer; },
  get mayAct() { return useProfile().pupil.mayAct(); },
  get words() { return useProfile().pupil.words; },
  get answerTitle() { return this.words.markedAnswer ?? `${this.name}的答案`; },
};

/** Why a classroom list is empty: the given text, or that the pupil has no account there. */
export const withoutClassroom = (text: string) => (pupil.record?.bvinfo ? text : pupil.words.noClassroom);
