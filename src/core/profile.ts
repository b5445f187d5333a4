import type { HostRow } from './config/hosts';
import type { TappedNotice } from './native/system';
import type { Feature, Link, Shell, StateName } from './navigation/types';
import type { ID } from './requests/shape';
import type { ReplyEnvelope, RequestService } from './requests/types';
import type { AccountInfo, ChildRecord } from './session/records';
import type { Role } from './session/role';

export type SubApp = 'pluvo' | 'dremo' | 'svapp' | 'zor';

/**
 * The settings that distinguish one app from the others. `core`, `device` and `ui` read them wherever
 * the apps differ. A setting that only one kit reads is declared in that kit.
 */
export interface AppProfile {
  name: 'marevo' | SubApp;
  /** The app's name, as its users know it. */
  title: string;
  /** Prefix of this app's keys in the browser's storage; empty for the main app. */
  storagePrefix: string;
  hosts: HostRow[];
  requests: RequestProfile;
  signingIn?: SigningIn;
  /**
   * True if all uploads go to the signed-in account's file server. Otherwise uploads for the
   * classroom platform go to the file server of the pupil's school.
   */
  uploadsAsAccount?: boolean;
  /** Options of the push channel. Absent if the app has none. */
  push?: PushProfile;
  pupil: PupilSource;
  /**
   * Returns the request service for shared resources, papers and questions. The
   * viewers use it to load them, record plays and set favourites.
   */
  resourceService: () => Promise<RequestService>;
  /** The roles that may sign in. If absent, all roles may. */
  admits?: Role[];
  /** The role of every account in this app, whatever role the platform says. */
  treatsAllAs?: Role;
  terms: Terms;
  /**
   * True if the question viewer is headed "question n of m", and totals on the answer sheet count a question with several items
   * once. Otherwise the viewer is headed with the paper's name, and totals count every number on the answer card.
   */
  countsQuestions?: boolean;
  /** Overrides how the app is scaled on screens larger than a phone's. */
  enlargement?: Enlargement;
  /** True if percentages are shown without decimals. */
  hasWholeRates?: boolean;
  /** How long the splash screen stays at least, in ms after the start. If absent, three seconds. */
  shortestSplash?: number;
  /** True if the account forms, such as the sign-in, focus their first field and open the keyboard. */
  focusesForms?: boolean;
  /** Maximum length, in seconds, of a recording that a tap starts. If absent, five minutes. */
  longestRecording?: number;
  /** True if a video in full screen turns the phone to landscape on Android, too. On an iPhone it does in every app. */
  turnsVideos?: boolean;
  /** True if "不再提示" in the guide to photographing a sheet is stored per account. Otherwise it is stored per device. */
  hasGuidePerAccount?: boolean;
  /** Folder of all downloaded packages. If absent, an update that the user downloads on the update screen has a folder of its own. */
  packageFolder?: 'download' | 'update';
  /** Path and query of the page on the academy's server that opens after a sign-out in WeChat's browser. If absent, the sign-in screen opens. */
  weChatEntry?: string;
  /** Overrides texts of `usualTips`. */
  tips?: Partial<typeof usualTips>;
  /** Returns the state to open at start-up, unless another of our apps has passed a session in the URL. */
  firstState: () => StateName | Promise<StateName>;
  features: Feature[];
  shells: Record<string, Shell>;
  /** Services whose server is switched too when the main app tells this sub-app to use a different server. */
  followsServer?: ('uploads' | 'push')[];
  /** Maps the state names that our other apps use when they open this app to this app's own state names. */
  outerNames?: Record<string, StateName>;
  /** The sub-apps that can be opened from here. */
  subApps: SubApp[];
  /** The state that back leads to when the history is empty. */
  homeState: StateName;
  /** True if exiting the app also kills its process; otherwise only its window closes. */
  endsProcess?: boolean;
  signInState: StateName;
  /** True if a text from the launcher of a managed tablet is a classroom session, to be exchanged for one of this app. */
  takesLauncherSession?: boolean;
}

/**
 * How the app is scaled on large screens:
 * - `above`: scaling applies if the screen's short side exceeds this many pixels.
 * - `width`: the length of the short side in CSS pixels after scaling.
 * - `square`: if the ratio of long to short side is below this, the scale is derived from the long side instead.
 */
export interface Enlargement {
  above: number;
  width: number;
  square: number;
}

/** Defines the app's pupil: the selected child, or the account itself. */
export interface PupilSource {
  /** Returns the current pupil, or undefined if there is none yet. */
  current: () => ChildRecord | undefined;
  /** Selects a pupil, in apps that have several. Ignores an unknown id. */
  select?: (uid: ID) => void;
  /** Returns a pupil's current record. Look it up each time, because every sign-in replaces the record objects. */
  find: (uid: ID) => ChildRecord | undefined;
  /** Returns true if classroom requests use the parent's own session and name the child by `uid`. */
  isAskedFor?: () => boolean;
  /** True if a signed-in pupil's academy id is the account's `uid` and not its `id`. In zor, `id` is the id on the classroom platform. */
  isKnownByUid?: boolean;
  /** Returns true if the signed-in user may answer, hand in and score for the pupil. */
  mayAct: () => boolean;
  /** Link to the screen that sells the academy's course. Absent in apps that don't sell it. */
  offer?: Link;
  words: PupilWords;
}

/** Texts that shared screens use for the pupil. */
export interface PupilWords {
  /** Heading above an answer. */
  answer: string;
  /** Heading above a marked answer. If absent, it is built from the pupil's name. */
  markedAnswer?: string;
  /** Message shown if there is no pupil yet. */
  nobody: string;
  /** Message shown if the pupil has no account on the classroom platform. */
  noClassroom: string;
  /** Message shown if the pupil's classroom account cannot be loaded. */
  unavailable: string;
}

/** The user agreement that must be accepted before using the app. */
interface Terms {
  /** The agreement's name, exactly as it appears in `question`. */
  name: string;
  title: string;
  /** Paragraphs of the consent dialog. Wherever they contain `name`, it is shown as a link to the agreement. */
  question: string[];
  /** Loads the agreement as HTML. */
  load: () => Promise<string>;
}

/** App-specific options of the sign-in. */
interface SigningIn {
  /** Route that signs in with an existing session. */
  resumeRoute?: string;
  resumeFields?: Record<string, unknown>;
  /** Extra fields sent with the account name and password. */
  fields?: Record<string, unknown>;
  /** Adds data from further requests to the sign-in reply. */
  complete?: (reply: ReplyEnvelope) => Promise<ReplyEnvelope>;
}

/** App-specific details of the request format. */
interface RequestProfile {
  timeout: number;
  /** Whether GET and POST requests carry the parameter `theTime` (the current month, day and hour). */
  timeStamp: { get: boolean; post: boolean };
  /** Appended to the user agent sent as `ua`. */
  userAgentSuffix: string;
  /** Source of the `mac` parameter: a random id per installation, the phone's id, or a fixed string. */
  deviceId: 'random' | 'phone' | { fixed: string };
  /** Appended to the URL of every POST. */
  postSuffix?: string;
  /** Routes that `submit` sends as POST in this app; it sends all others as GET. */
  posts?: string[];
  /** Returns fields that are added to every POST body. */
  extraPostFields?: () => Record<string, unknown>;
}

/** App-specific options of the push channel. */
export interface PushProfile {
  /** Returns the id under which an account registers with the push server. */
  announcedId: (account: AccountInfo) => string | number | undefined;
  /** True if the connection's query carries the account's id and session. */
  identifies?: boolean;
  /** Handles the server's "msg" events. */
  receive?: (message: unknown) => void;
  /** Subscribes to notification taps, replacing the default `onNotificationTap`. */
  onTap?: (handler: (data: TappedNotice) => void) => void;
  /** Returns the link to open when a notification of this type is tapped. */
  notificationLink?: (mtype: number, content: unknown) => Link | undefined;
}

const usualTips = { noNetwork: '网络连接失败', pressAgain: '再按一次退出程序.', unscored: '请打分完成自评' };

let current: AppProfile | undefined;

export function setAppProfile(profile: AppProfile) {
  current = profile;
}

export function useAppProfile(): AppProfile {
  if (!current) throw new Error('No app has been started: call startApp first');
  return current;
}

/** True in the main app, which hosts the sub-apps. */
export const isMainApp = () => useAppProfile().name === 'marevo';

/** Returns the common toast texts with this app's overrides. */
export const appTips = () => ({ ...usualTips, ...useAppProfile().tips });
