import type { HostRow } from './config/hosts';
import type { Feature, Link, ScreenLoader, Shell, StateName } from './navigation/types';
import type { RequestService } from './requests/types';
import type { AccountInfo } from './session/records';

export type SubApp = 'pluvo' | 'dremo' | 'svapp' | 'zor';

/**
 * What makes one of the apps: its data. The modules of core, device and ui read
 * it wherever the apps differ, so that none of them is written twice.
 */
export interface AppProfile {
  name: 'marevo' | SubApp;
  /** Set before this app's keys in the browser's storage; the main app has none. */
  storagePrefix: string;
  hosts: HostRow[];
  requests: RequestProfile;
  push: PushProfile;
  /** The platform from which the viewers fetch shared resources, papers and exercises, and where they count and mark them. */
  resourceService: () => Promise<RequestService>;
  /** The kind of account that signs in here, where the app knows only one: 3 parents. */
  accountType?: number;
  /** The device sign-in tells of first starts and is told the servers and the ways to sign in: the main app's does. */
  setsUpDevice?: boolean;
  /** What the academy keeps of a played video: how often it was played, or where it was left. */
  keepsOfVideos: 'plays' | 'position';
  /** The academy's live course, in apps that have it. */
  liveCourse?: LiveCourseProfile;
  /** The academy's review course, in apps that have it. */
  reviewCourse?: ReviewCourseProfile;
  terms: Terms;
  /** Where the app begins when nobody has handed over a session. */
  firstState: () => StateName | Promise<StateName>;
  features: Feature[];
  shells: Record<string, Shell>;
  /** Shown for states whose screen is still to come. */
  upcoming: ScreenLoader;
  /** The kinds of goods whose orders this app lists, such as "2,10"; absent: all. */
  orderTypes?: string;
  /** Links that invite others carry the name of who invites. */
  invitesByName?: boolean;
  /** The sub-apps that this app's build carries. */
  subApps: SubApp[];
  /** Where back leads when there is nothing behind. */
  homeState: StateName;
  signInState: StateName;
}

/** Who takes the live course. */
export interface LiveCourseProfile {
  /** Asks as the pupil. */
  request: RequestService;
  hasBought: () => boolean;
  /** Asks anew: the course may have been bought elsewhere meanwhile. */
  refreshPurchase?: () => Promise<void>;
  /** Where the course is bought. */
  offer: Link;
  /** How its dates name the days: "星期" or "周". */
  weekdayWord: string;
  /** A task of the course that is a paper: answers it, or shows how it went. */
  openPaper: (paper: { isDone: boolean; answerExamID?: string | number; taskRecordID: string | number }) => void;
}

/** Who takes the review course. */
export interface ReviewCourseProfile {
  /** Asks as the pupil. */
  request: RequestService;
  /** The pupil's uid: what is kept of the course belongs to it. */
  pupil: () => string | number | undefined;
  hasBought: () => boolean;
  /** Where the course is bought. */
  offer: Link;
  /** What results are compared with: the share of users that did worse, or the place among all. */
  comparedBy: 'beatUserRate' | 'siteRank';
}

/** What users agree to before they use an app. */
export interface Terms {
  /** The agreement's name, as it stands in the question. */
  name: string;
  title: string;
  /** The question's paragraphs; the agreement's name in them opens it. */
  question: string[];
  /** The agreement, as markup. */
  load: () => Promise<string>;
}

/** How an app's requests differ on the wire. */
export interface RequestProfile {
  timeout: number;
  /** Which methods carry the month-day-hour stamp `theTime`. */
  timeStamp: { get: boolean; post: boolean };
  /** Appended to the user agent sent as `ua`. */
  userAgentSuffix: string;
  /** What `mac` carries: an id of this installation's own, or the phone's. */
  deviceId: 'random' | 'phone';
  /** Ends the address of every POST. */
  postSuffix?: string;
  /** Fields that every POST body carries besides the caller's. */
  extraPostFields?: () => Record<string, unknown>;
}

/** How an app uses the push channel. */
export interface PushProfile {
  /** The id under which an account is announced. */
  announcedId: (account: AccountInfo) => string | number | undefined;
  /** Takes what the server sends as "msg". */
  receive?: (message: unknown) => void;
  /** Where a tapped notification of this kind leads. */
  notificationLink?: (mtype: number) => Link | undefined;
}

let current: AppProfile | undefined;

export function setProfile(profile: AppProfile) {
  current = profile;
}

export function useProfile(): AppProfile {
  if (!current) throw new Error('No app has been started: call startApp first');
  return current;
}
