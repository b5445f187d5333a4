type ID = string | number;

/** A teaching resource as the platforms list it. Some fields have two names (e.g. `playNum`, `playnum`), because routes differ. */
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
  /** Length of a video or recording, in seconds. */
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
  /**
   * Id of a lesson on an external video platform. For such a lesson, `host` is the
   * player's URL and `uname` the name of the user who watches.
   */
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
  /** The resource's entry in its list, where the favourite flag and play count are updated. Defaults to this object, if it has a `type`. */
  record?: ResourceRecord;
  isHideFavor?: boolean;
  /** Called when the study task counts as done. */
  finishItem?: () => void;
}

/** The study task for which a resource was opened. Its `isFavorite` is updated with the resource's favourite flag. */
export interface StudyTaskItem
  extends Pick<ResourceRecord, 'title' | 'duration' | 'isFavorite' | 'swlid' | 'host' | 'uname'> {
  /** True or 1 if the task is already done. */
  status?: ID | boolean;
}

/**
 * The result of viewing a resource. `elapsed` is how long it was open, in milliseconds. `position`
 * and `length` are the playback position and the media's length, in seconds.
 */
export interface ResourceVisit {
  elapsed: number;
  position: number;
  length: number;
}
