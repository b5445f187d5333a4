import { appConf } from '@/core/config/appConf';
import { usePrompt } from '@/core/prompt';
import { useUser } from '@/core/session';
import { openDownloadPage } from '@/device/outside';
import { RecognitionFailure } from '@/device/plugins/scannedCard';
import type { PhotoOptions } from '@/features/school/photoSheet/usePhotoReader';

const academyApp = 'com.qelv.svapp';

/**
 * zor's options for reading photographed answer cards. zor cannot read cards printed by
 * the academy, so it rejects them and offers to download svapp.
 */
export const photoOptions: Pick<PhotoOptions, 'session' | 'isForeign'> = {
  session: () => ({ ssk: useUser().user.ssk!, host: appConf.domain, from: 1 }),
  isForeign(status, refuse) {
    if (status !== RecognitionFailure.academyCard) return false;
    refuse('无法识别非Banvo答题卡，请重新拍摄');
    void usePrompt()
      .confirm({ title: '提示', body: '这张答题卡由学院的应用识别，要下载它吗？', ok: '立即下载' })
      .then((isWanted) => isWanted && openDownloadPage(academyApp));
    return true;
  },
};
