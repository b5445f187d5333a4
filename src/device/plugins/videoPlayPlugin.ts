import { callNative, hasNative } from '@/core/native/channel';

const service = 'VideoPlayPlugin';

export interface NativeVideo {
  title: string;
  /** File size in kilobytes, as a string. */
  size: string;
  /** Length of the video in seconds. */
  duration: number;
  url: string;
}

/** The phone's own video player. */
export const videoPlayPlugin = {
  isThere: () => hasNative(service),
  /** Plays videos. Resolves when the player is closed, with the time played in milliseconds. */
  play: (request: { isFullScreen: boolean; autoPlay: boolean; videos: NativeVideo[] }) =>
    callNative<{ duration: number }>(service, 'play', [request]),
};
