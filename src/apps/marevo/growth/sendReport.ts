import { failWith } from '@/core/requests';
import { sendOnceCheckingList, type UnconfirmedSend } from '@/core/sendOnceCheckingList';
import type { Classroom } from '@/kits/pupil';
import { getObservation, postReport, type NewReport } from './api';
import type { Attachment } from './attachments';

/**
 * Uploads the attachments one by one, then posts the report with their URLs, guarding
 * against duplicates. If an upload fails, nothing is posted.
 */
export async function sendReport(
  classroom: Classroom,
  attempt: UnconfirmedSend,
  report: Omit<NewReport, 'voucherPic'>,
  attachments: Attachment[],
) {
  const { $fileTransfer } = await import('@/device/fileTransfer');
  const addresses: string[] = [];
  for (const { source } of attachments) {
    addresses.push(await $fileTransfer.upload(source, { from: 'qualityGrow' }).catch(failWith('上传失败，请重新尝试')));
  }
  // For the duplicate check, identify each file by its name plus its size or the end of its
  // source. Its URL won't do, because every upload gets a new one.
  const files = attachments.map(({ name, source }) => [
    name,
    typeof source === 'string' ? source.slice(-40) : source.size,
  ]);
  await sendOnceCheckingList(
    attempt,
    { ...report, files },
    {
      send: () => postReport(classroom, { ...report, voucherPic: addresses.join(',') }),
      latest: async ({ name, note, studyTime }) =>
        ((await getObservation(classroom, report.observationID))?.list ?? []).map((one) => ({
          id: one.id,
          isAlike: () => one.name === name && one.note === note && one.studyTime === studyTime,
        })),
      question: ({ name }) => `修改前的“${name}”已经上报，是否再报一条？`,
    },
  ).catch(failWith('数据异常'));
}
