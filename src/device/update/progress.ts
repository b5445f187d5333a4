import type { Progress } from '@/core/native/channel';
import { noticePlugin } from '../plugins/noticePlugin';

const kilobytes = (bytes: number) => Math.trunc(bytes / 1024);

/** Shows a native progress dialog over the app until `hide` is called. */
export function showProgress(size: number, title: string) {
  void noticePlugin
    .showProgressDialog({
      rate: 0,
      title: '应用下载中...',
      percentage: '0%',
      size: `0/${kilobytes(size)}kb`,
      cancelable: false,
    })
    .catch(console.warn);
  return {
    update({ lengthComputable, loaded, total }: Progress) {
      if (!lengthComputable) return;
      const rate = Number(((loaded / total) * 100).toFixed(2));
      void noticePlugin
        .updateProgressDialog({
          rate,
          title,
          percentage: `${rate}%`,
          size: `${kilobytes(loaded)}/${kilobytes(total)}kb`,
        })
        .catch(console.warn);
    },
    hide: noticePlugin.hideProgressDialog,
  };
}
