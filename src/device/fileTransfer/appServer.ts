import { appConf } from '@/core/config/appConf';
import { RequestFailure } from '@/core/requests';
import { inPercent, uploadFile } from '../files';
import type { Put } from './types';

/** Uploads a file to the platforms' own upload server. The file must be on the phone's disk; Blobs aren't supported. */
export const putOnServer: Put = async ({ path }, { userInfo, onProgress, ...fields }) => {
  const server = userInfo?.host ? `${userInfo.host}/index.php?r=file/upload` : appConf.UPLOAD_HOST;
  const answer = JSON.parse(await uploadFile(path, server, fields, { onProgress: inPercent(onProgress) }));
  if (answer.status !== 'ok') throw new RequestFailure('reply', answer);
  return answer.msg;
};
