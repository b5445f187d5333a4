import { appConf } from '@/core/config/appConf';
import { isIOS } from '@/core/native/environment';
import { RequestFailure } from '@/core/requests';
import { fetchText } from '@/core/requests/fetchText';
import { readStatus } from '@/core/requests/transport';
import { isTrustedHost, sessions } from '@/core/session/sessions';
import { inPercent, sendFile } from '../files';
import { numberedName, objectKey, objectName } from './names';
import { sendData } from './sendData';
import type { OutgoingFile, Put, UploadOptions } from './types';

const attempts = 4;

/** Requests a signed URL for uploading one object, retrying on failure. */
async function signedAddress(route: string): Promise<string> {
  for (let attempt = 1; ; attempt++) {
    try {
      const { status, signedUrl = '' } = JSON.parse((await fetchText(route, 10_000)).text);
      if (readStatus(status) === 0) return signedUrl;
    } catch (error) {
      if (attempt === attempts) throw error;
      continue;
    }
    if (attempt === attempts) throw new RequestFailure('reply', { msg: '获取签名失败，请稍后重试' });
  }
}

/** Uploads the raw bytes with PUT. Returns the public URL, which is the signed URL without its query. */
async function put(
  file: OutgoingFile,
  url: string,
  fileName: string,
  options: UploadOptions,
  headers: Record<string, string> = {},
) {
  const { onProgress } = options;
  if (file.data) {
    await sendData({ url, method: 'PUT', body: file.data, headers, onProgress });
  } else {
    const upload = { path: file.path, url, fileName, method: 'PUT' as const, headers, chunked: isIOS() };
    await sendFile(upload, { onProgress: inPercent(onProgress) });
  }
  return url.split('?')[0]!;
}

/** Uploads to the "ctoss" cloud store. The upload URL is signed by a separate service (`signingHost`). */
export const putByService: Put = async (file, options) => {
  const name = numberedName(file, options.uid);
  const key = objectKey(options, 'answerexercise', name);
  const url = await signedAddress(`${appConf.signingHost}?r=upload/getTyySignUrl&fileName=${encodeURIComponent(key)}`);
  // The signature doesn't cover a content type, so strip the Blob's type.
  const bare = file.data && { ...file, data: new Blob([file.data]) };
  return put(bare ?? file, url, name, options, { 'x-amz-acl': 'public-read' });
};

/** Uploads to the "txoss" cloud store. The upload URL is signed by the platform. */
export const putByPlatform: Put = async (file, options) => {
  const name = objectName(file);
  const key = objectKey(options, file.data ? 'answerExercise' : 'answerexercise', name);
  const { host = '', ssk = '' } = options.userInfo ?? { host: appConf.domain, ssk: sessions.ssk };
  if (!isTrustedHost(host)) throw new RequestFailure('reply', { msg: '上传失败' });
  const query = new URLSearchParams({ fileName: key, ossType: 'txoss', ssk });
  return put(file, await signedAddress(`${host}?r=upload/GetOssSignUrl&${query}`), name, options);
};
