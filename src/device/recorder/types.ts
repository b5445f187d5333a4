/** A finished voice recording. */
export interface Recording {
  /** In milliseconds. */
  duration: number;
  /** The MP3 recorded in a browser. */
  blob?: Blob;
  /** The file recorded on a phone. */
  nativeURL?: string;
}

/** A recorder at work. */
export interface Recorder {
  stop: () => void;
  /** Comes once the recorder has been stopped. The length is absent where the recorder cannot tell it. */
  result: Promise<Omit<Recording, 'duration'> & { duration?: number }>;
}
