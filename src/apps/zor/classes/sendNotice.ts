import type { ID } from '@/core/requests';
import { sendListed, type Unanswered } from '@/core/sendListed';
import { escapeText, typedText } from '@/core/text/markup';
import { getNotices } from '@/features/messages/notices/api';
import { enterClassroom } from '@/kits/pupil';

interface NewNotice {
  title: string;
  text: string;
  classid: ID[];
}

/** Tells classes something, once. */
export async function sendNotice(attempt: Unanswered, notice: NewNotice) {
  const { request } = await enterClassroom();
  const { title, text } = notice;
  await sendListed(attempt, notice, {
    send: () => request.post('notice/send', { data: { ...notice, text: escapeText(text) } }),
    latest: async () => (await getNotices(undefined, 0, 10)).map((one) => ({ id: one._id, isAlike: () => one.title === title && typedText(one.message) === text })),
  });
}
