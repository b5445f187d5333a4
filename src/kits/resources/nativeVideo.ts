import { sendToNative } from '@/core/native/channel';
import { isIOS } from '@/core/native/environment';
import { videoPlayPlugin } from '@/device/plugins/videoPlayPlugin';

const letPageUnderStatusBar = (isUnder: boolean) => {
  if (isIOS()) sendToNative('StatusBarPlugin', 'overlay', [isUnder]);
};

export const hasNativeVideo = () => videoPlayPlugin.isThere();

/** Plays a video in the phone's native player. Resolves with the seconds watched when the user closes the player. */
export async function playNatively(title: string, url: string) {
  letPageUnderStatusBar(true);
  try {
    const { duration } = await videoPlayPlugin.play({
      isFullScreen: true,
      autoPlay: true,
      videos: [{ title, size: '22', duration: 0, url }],
    });
    return duration / 1000;
  } finally {
    letPageUnderStatusBar(false);
  }
}
