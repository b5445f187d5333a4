import { appConf } from '@/core/config/appConf';
import { RequestFailure } from '@/core/requests';
import { inPercent, uploadFile } from '../files';
import type { Put } from './types';

/** The platforms' own upload server; it takes files of the phone. */
export const putOnServer: Put = async ({ path }, { userInfo: _account, onProgress, ...fields }) => {
  const answer = JSON.parse(await uploadFile(path, appConf.UPLOAD_HOST, fields, { onProgress: inPercent(onProgress) }));
  if (answer.status !== 'ok') throw new RequestFailure('reply', answer);
  return answer.msg;
};
