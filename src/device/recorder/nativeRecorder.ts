import { callNative, hasNative, sendToNative } from '@/core/native/channel';
import { isIOS } from '@/core/native/environment';
import { createDir, directories, joinPath, getFile } from '../files';
import { uniqueTime } from '../uniqueTime';
import type { Recorder } from './types';

const service = 'AudioRecorderPlugin';

export const hasNativeRecorder = () => hasNative(service);

/** Starts recording with the phone's native recorder. The file goes into `directory`, or on iOS into the temporary folder. */
export async function startOnPhone(directory: string): Promise<Recorder> {
  const { nativeURL } = await createDir(directory);
  const folder = isIOS() ? (await directories()).temporary : nativeURL;
  const path = joinPath(folder, `${uniqueTime()}.wav`);
  const recorded = callNative<{ duration?: number } | undefined>(service, 'record', [path]);
  return {
    stop: () => sendToNative(service, 'stop'),
    pause: () => sendToNative(service, 'pause'),
    resume: () => sendToNative(service, 'resume'),
    result: recorded.then(async (report) => ({
      duration: report?.duration,
      nativeURL: (await getFile(path)).localURL,
    })),
  };
}
