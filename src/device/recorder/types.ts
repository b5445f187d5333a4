/** A finished voice recording. */
export interface Recording {
  /** Length of the recording in milliseconds. */
  duration: number;
  /** The MP3 recorded in a browser. */
  blob?: Blob;
  /** URL of the file recorded on a phone; it can be played and uploaded. */
  nativeURL?: string;
}

/** A running recorder. */
export interface Recorder {
  stop: () => void;
  pause: () => void;
  resume: () => void;
  /** Resolves after the recorder has been stopped. `duration` is absent if the recorder doesn't report it. */
  result: Promise<Omit<Recording, 'duration'> & { duration?: number }>;
}
