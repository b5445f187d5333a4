import { isMainApp } from '@/core/profile';
import { requestSV, showFailure, type ID } from '@/core/requests';
import { pupil } from '@/kits/pupil';

/** Marks the main app's system messages about a homework or exam as read, once the user has opened it. */
export function markRead(about: { subTypeID: number; homeworkID?: ID; examinationID?: ID }) {
  if (!isMainApp()) return;
  const childID = pupil.record?.bvinfo?.uid;
  requestSV.jsonp('news/readMsgByParams', { _host: 'SVDA_HOST', childID, ...about }).catch(showFailure);
}
