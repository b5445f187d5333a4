/** A finished voice recording. */
export interface Recording {
  /** In milliseconds. */
  duration: number;
  /** The MP3 recorded in a browser. */
  blob?: Blob;
  /** The file recorded on a phone, at an address that can be played and uploaded. */
  nativeURL?: string;
}

/** A recorder at work. */
export interface Recorder {
  stop: () => void;
  pause: () => void;
  resume: () => void;
  /** Comes once the recorder has been stopped. The length is absent where the recorder cannot tell it. */
  result: Promise<Omit<Recording, 'duration'> & { duration?: number }>;
}
