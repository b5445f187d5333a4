import { RequestFailure, type ID } from '@/core/requests';
import { getNotices } from '@/features/notices/api';
import { enterClassroom } from '@/kits/pupil';

const justNow = 600_000;

/** Tells classes something. When the answer is lost, the list of notices knows whether it went out: nobody gets it twice. */
export async function sendNotice(notice: { title: string; text: string; classid: ID[] }) {
  const { request } = await enterClassroom();
  try {
    await request.post('notice/send', { data: notice });
  } catch (error) {
    if (!(error instanceof RequestFailure) || error.kind !== 'transport') throw error;
    const latest = await getNotices(undefined, 0, 10).catch(() => []);
    if (!latest.some(({ title, message, date }) => title === notice.title && message === notice.text && date > Date.now() - justNow)) throw error;
  }
}
