import { RequestFailure } from '@/core/requests';
import { sendOnce } from '@/core/sendOnce';
import type { Classroom } from '@/kits/pupil';
import { postReport, type NewReport } from './api';
import type { Attachment } from './attachments';

const failure = (msg: string) => (error: unknown) => {
  throw error instanceof RequestFailure && error.kind === 'silent' ? error : new RequestFailure('reply', { msg });
};

/** Uploads the attachments one after another, then posts the report with their addresses. Without all of them nothing is posted. */
export async function sendReport(classroom: Classroom, report: Omit<NewReport, 'voucherPic'>, attachments: Attachment[]) {
  const { $fileTransfer } = await import('@/device/fileTransfer');
  const addresses: string[] = [];
  for (const { source } of attachments) {
    addresses.push(await $fileTransfer.upload(source, { from: 'qualityGrow' }).catch(failure('上传失败，请重新尝试')));
  }
  const posting = () => postReport(classroom, { ...report, voucherPic: addresses.join(',') });
  await sendOnce(posting, '网络中断，内容可能已上报，请先查看上报记录，以免重复上报', () => {}).catch(failure('数据异常'));
}
