import { RequestFailure } from '@/core/requests';
import type { Classroom } from '@/kits/pupil';
import { postReport, type NewReport } from './api';
import type { Attachment } from './attachments';

const failure = (msg: string) => () => {
  throw new RequestFailure('reply', { msg });
};

/** Uploads the attachments one after another, then posts the report with their addresses. Without all of them nothing is posted. */
export async function sendReport(classroom: Classroom, report: Omit<NewReport, 'voucherPic'>, attachments: Attachment[]) {
  const { $fileTransfer } = await import('@/device/fileTransfer');
  const addresses: string[] = [];
  for (const { source } of attachments) {
    addresses.push(await $fileTransfer.upload(source, { from: 'qualityGrow' }).catch(failure('上传失败，请重新尝试')));
  }
  await postReport(classroom, { ...report, voucherPic: addresses.join(',') }).catch(failure('数据异常'));
}
