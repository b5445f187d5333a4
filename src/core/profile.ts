import type { HostRow } from './config/hosts';
import type { TappedNotice } from './native/system';
import type { Feature, Link, Shell, StateName } from './navigation/types';
import type { ID } from './requests/shape';
import type { ReplyEnvelope, RequestService } from './requests/types';
import type { AccountInfo, ChildRecord } from './session/records';
import type { Role } from './session/role';

export type SubApp = 'pluvo' | 'dremo' | 'svapp' | 'zor';

/**
 * What makes one of the apps: its data. The modules of core, device and ui read
 * it wherever the apps differ, so that none of them is written twice. What one kit alone reads is declared there.
 */
export interface AppProfile {
  name: 'marevo' | SubApp;
  /** The app's name, as its users know it. */
  title: string;
  /** Set before this app's keys in the browser's storage; the main app has none. */
  storagePrefix: string;
  hosts: HostRow[];
  requests: RequestProfile;
  signingIn?: SigningIn;
  /** Files go to the store of who is signed in; absent: those of a classroom to the pupil's school. */
  uploadsAsAccount?: boolean;
  /** Absent where the app has no push channel. */
  push?: PushProfile;
  pupil: PupilProfile;
  /** The platform from which the viewers fetch shared resources, papers and exercises, and where they count and mark them. */
  resourceService: () => Promise<RequestService>;
  /** The roles that may sign in. Absent: all. */
  admits?: Role[];
  terms: Terms;
  /** Questions count by their place in the paper: so they are numbered where no number is printed, and one with numbered items is one. Absent: a shared paper's questions are headed by its name. */
  countsQuestions?: boolean;
  /** How it fills screens larger than a phone's, where that is not the usual way. */
  enlargement?: Enlargement;
  /** Rates in percent have no decimals. */
  hasWholeRates?: boolean;
  /** Where this app has other words than `usualTips`. */
  tips?: Partial<typeof usualTips>;
  /** Where the app begins when nobody has handed over a session. */
  firstState: () => StateName | Promise<StateName>;
  features: Feature[];
  shells: Record<string, Shell>;
  /** What moves with the routes when the main app names another server than the configured one. */
  followsServer?: ('uploads' | 'push')[];
  /** This app's screens by the names that other apps have for them. */
  outerNames?: Record<string, StateName>;
  /** The sub-apps that can be opened from here. */
  subApps: SubApp[];
  /** Where back leads when there is nothing behind. */
  homeState: StateName;
  /** Whoever leaves the app ends it altogether; absent: only what is in sight. */
  endsProcess?: boolean;
  signInState: StateName;
}

/** From which width on an app is enlarged, and how wide it then takes itself to be; screens less high than `square` of their width get more room. */
export interface Enlargement {
  above: number;
  width: number;
  square: number;
}

/** Whom an app is about. */
export interface PupilProfile {
  /** Absent where there is nobody yet. */
  current: () => ChildRecord | undefined;
  /** Where there are several. Nothing happens for one who is no longer there. */
  select?: (uid: ID) => void;
  /** A pupil's record as it is known now: each sign-in renews it. */
  find: (uid: ID) => ChildRecord | undefined;
  /** The classroom is entered with the parent's own session, and every call names the child. */
  isAskedFor?: () => boolean;
  /** The academy knows a pupil's own account by its `uid`: the `id` is the classroom's. */
  isKnownByUid?: boolean;
  /** Whether who is signed in may answer, hand in and score for the pupil. */
  mayAct: () => boolean;
  /** Where the academy's course is bought. */
  offer: Link;
  words: PupilWords;
}

/** What shared screens call the pupil. */
export interface PupilWords {
  /** Over an answer. */
  answer: string;
  /** Over an answer that has been marked; absent: the pupil's name. */
  markedAnswer?: string;
  /** There is no pupil yet. */
  nobody: string;
  /** The pupil has no account on the classroom platform. */
  noClassroom: string;
  /** That account cannot be had. */
  unavailable: string;
}

/** What users agree to before they use an app. */
interface Terms {
  /** The agreement's name, as it stands in the question. */
  name: string;
  title: string;
  /** The question's paragraphs; the agreement's name in them opens it. */
  question: string[];
  /** The agreement, as markup. */
  load: () => Promise<string>;
}

/** How an app's sign-in differs from the usual one. */
interface SigningIn {
  /** Signs in with a session that is held. */
  resumeRoute?: string;
  resumeFields?: Record<string, unknown>;
  /** Sent beside the account and its password. */
  fields?: Record<string, unknown>;
  /** Adds to a sign-in's reply what the app has to ask for elsewhere. */
  complete?: (reply: ReplyEnvelope) => Promise<ReplyEnvelope>;
}

/** How an app's requests differ on the wire. */
interface RequestProfile {
  timeout: number;
  /** Which methods carry the month-day-hour stamp `theTime`. */
  timeStamp: { get: boolean; post: boolean };
  /** Appended to the user agent sent as `ua`. */
  userAgentSuffix: string;
  /** What `mac` carries: an id of this installation's own, the phone's, or one text for all. */
  deviceId: 'random' | 'phone' | { fixed: string };
  /** Ends the address of every POST. */
  postSuffix?: string;
  /** Routes that this app posts and others ask for by address. */
  posts?: string[];
  /** Fields that every POST body carries besides the caller's. */
  extraPostFields?: () => Record<string, unknown>;
}

/** How an app uses the push channel. */
export interface PushProfile {
  /** The id under which an account is announced. */
  announcedId: (account: AccountInfo) => string | number | undefined;
  /** The connection itself says whose it is. */
  identifies?: boolean;
  /** Takes what the server sends as "msg". */
  receive?: (message: unknown) => void;
  /** Hears of tapped notifications, where they are not the usual ones. */
  onTap?: (handler: (data: TappedNotice) => void) => void;
  /** Where a tapped notification of this kind leads. */
  notificationLink?: (mtype: number, content: unknown) => Link | undefined;
}

const usualTips = { noNetwork: '网络连接失败', pressAgain: '再按一次退出程序.', unscored: '请打分完成自评' };

let current: AppProfile | undefined;

export function setProfile(profile: AppProfile) {
  current = profile;
}

export function useProfile(): AppProfile {
  if (!current) throw new Error('No app has been started: call startApp first');
  return current;
}

/** The app that carries the others. */
export const isMainApp = () => useProfile().name === 'marevo';

/** What every app says, in the words of this one. */
export const appTips = () => ({ ...usualTips, ...useProfile().tips });
