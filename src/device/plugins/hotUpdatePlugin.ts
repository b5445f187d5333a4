import { callNativeWithProgress, hasNative, sendToNative, type Progress } from '@/core/native/channel';

const service = 'HotUpdatePlugin';

const run = async (action: string, argument: string, onProgress?: (progress: Progress) => void) => {
  if (!argument) throw '参数错误';
  return callNativeWithProgress<string>(service, action, [argument], onProgress);
};

export const hotUpdatePlugin = {
  isThere: () => hasNative(service),
  download: (url: string, onProgress?: (progress: Progress) => void) => run('download', url, onProgress),
  /** Unpacks the last download into a folder named `version`. Resolves with the path of the folder that holds the web files. */
  extract: (version: string, onProgress?: (progress: Progress) => void) => run('extract', version, onProgress),
  /** Restarts the app from its start page. */
  redirect: () => sendToNative(service, 'redirect'),
};
