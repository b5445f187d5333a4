import { call, hasNative, send } from '@/core/native/channel';
import { isIOS } from '@/core/native/environment';
import { createDir, directories, fileIn, getFile } from '../files';
import { uniqueTime } from '../uniqueTime';
import type { Recorder } from './types';

const service = 'AudioRecorderPlugin';

export const hasNativeRecorder = () => hasNative(service);

/** Starts recording with the phone's native recorder. The file goes into `directory`, or on iOS into the temporary folder. */
export async function startOnPhone(directory: string): Promise<Recorder> {
  const { nativeURL } = await createDir(directory);
  const folder = isIOS() ? (await directories()).temporary : nativeURL;
  const path = fileIn(folder, `${uniqueTime()}.wav`);
  const recorded = call<{ duration?: number } | undefined>(service, 'record', [path]);
  return {
    stop: () => send(service, 'stop'),
    pause: () => send(service, 'pause'),
    resume: () => send(service, 'resume'),
    result: recorded.then(async (report) => ({
      duration: report?.duration,
      nativeURL: (await getFile(path)).localURL,
    })),
  };
}
