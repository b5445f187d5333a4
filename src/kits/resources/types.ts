type ID = string | number;

/** A teaching resource as the platforms list it; lists name some fields in two ways. */
export interface ResourceRecord {
  id?: ID;
  /** Its kind: see `resourceTypes`. */
  type?: ID;
  examID?: ID;
  title?: string;
  name?: string;
  text?: string;
  url?: string | string[];
  /** A copy of the file on the phone. */
  cache?: string;
  thumb?: string;
  /** In seconds. */
  duration?: number;
  /** Of a document, in kilobytes. */
  size?: ID;
  author?: string;
  playNum?: number;
  playnum?: number;
  weikeNum?: number;
  weikecount?: number;
  diff?: string;
  /** What kind of question an exercise is, in words. */
  aliasname?: string;
  exerNum?: number;
  examType?: string;
  isfavorite?: number;
  isFavorite?: number;
  /** A lesson that an outside video platform plays: its id, the player's address, the viewer's name. */
  swlid?: ID;
  host?: string;
  uname?: string;
}

export type ResourceView = 'video' | 'audio' | 'file' | 'pictures';

export interface ResourceViewRequest extends ResourceRecord {
  itype?: ResourceView;
  /** Which of several pictures comes first. */
  index?: number;
  /** Where a video begins, in seconds. */
  startAt?: number;
  /** The listed record whose heart and play count follow; absent: the request itself, when it has a type. */
  record?: ResourceRecord;
  isHideFavor?: boolean;
  /** The study task counts as done. */
  finishItem?: () => void;
}

/** What a resource was opened for, when it was a study task. */
export interface StudyTaskItem extends ResourceRecord {
  /** 1: done already. */
  status?: ID;
}

/** How long a resource was open, in milliseconds, and how far it was played, in seconds. */
export interface ResourceVisit {
  elapsed: number;
  position: number;
  length: number;
}
