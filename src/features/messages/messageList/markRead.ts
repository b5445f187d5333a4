import { isMainApp } from '@/core/profile';
import { requestSV, showFailure, type ID } from '@/core/requests';
import { pupil } from '@/kits/pupil';

/** What a system message told of has been opened: the main app's messages about it count as read. */
export function markRead(about: { subTypeID: number; homeworkID?: ID; examinationID?: ID }) {
  if (!isMainApp()) return;
  const childID = pupil.record?.bvinfo?.uid;
  requestSV.jsonp('news/readMsgByParams', { _host: 'SVDA_HOST', childID, ...about }).catch(showFailure);
}
