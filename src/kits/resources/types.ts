type ID = string | number;

/** A teaching resource as the platforms list it; lists name some fields in two ways. */
export interface ResourceRecord {
  id?: ID;
  /** The resource's kind; see `resourceTypes`. */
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
  /** A document's size, in kilobytes. */
  size?: ID;
  author?: string;
  playNum?: number;
  playnum?: number;
  weikeNum?: number;
  weikecount?: number;
  diff?: string;
  /** Name of an exercise's question type. */
  aliasname?: string;
  exerNum?: number;
  examType?: string;
  isfavorite?: number;
  isFavorite?: number;
  /** For a lesson on an external video platform: its id (`swlid`), the player's URL (`host`) and the viewer's name (`uname`). */
  swlid?: ID;
  host?: string;
  uname?: string;
}

export type ResourceView = 'video' | 'audio' | 'file' | 'pictures';

export interface ResourceViewRequest extends ResourceRecord {
  itype?: ResourceView;
  /** Index of the image to show first. */
  index?: number;
  /** Start position of a video, in seconds. */
  startAt?: number;
  /** The list record whose favourite flag and play count are updated. Defaults to this request, if it has a `type`. */
  record?: ResourceRecord;
  isHideFavor?: boolean;
  /** Called when the study task counts as done. */
  finishItem?: () => void;
}

/** The study task for which a resource was opened. */
export interface StudyTaskItem extends ResourceRecord {
  /** 1: done already. */
  status?: ID;
}

/** `elapsed` is how long a resource was open, in milliseconds. `position` and `length` are the playback's, in seconds. */
export interface ResourceVisit {
  elapsed: number;
  position: number;
  length: number;
}
