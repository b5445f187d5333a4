import type { ID } from '@/core/requests';
import { sendOnceCheckingList, type UnconfirmedSend } from '@/core/sendOnceCheckingList';
import { escapeText, typedText } from '@/core/text/markup';
import { getNotice, getNotices } from '@/features/messages/notices/api';
import { getClassroom } from '@/kits/pupil';

interface NewNotice {
  title: string;
  text: string;
  classid: ID[];
}

/** Sends a notice to classes. After a lost reply, checks the notice list to avoid a duplicate. */
export async function sendNotice(attempt: UnconfirmedSend, notice: NewNotice) {
  const { request } = await getClassroom();
  await sendOnceCheckingList(attempt, notice, {
    send: () => request.post('notice/send', { data: { ...notice, text: escapeText(notice.text) } }),
    latest: async ({ title, text }) =>
      (await getNotices(undefined, 0, 10)).map((one) => ({
        id: one._id,
        // The list has titles only, so fetch the notice to compare its text.
        isAlike: async () =>
          one.title === title && typedText((await getNotice(one._id))?.message ?? '').trim() === text,
      })),
    question: ({ title }) => `修改前的通知“${title}”已经发出，是否再发一条？`,
  });
}
