import { RequestFailure, type ID } from '@/core/requests';
import { getNotices } from '@/features/notices/api';
import { enterClassroom } from '@/kits/pupil';

interface NewNotice {
  title: string;
  text: string;
  classid: ID[];
}

const justNow = 600_000;

/** The last notice, as long as it may have gone out unanswered. */
let inDoubt = '';

async function hasArrived(notice: NewNotice) {
  const latest = await getNotices(undefined, 0, 10);
  return latest.some(({ title, message, date }) => title === notice.title && message === notice.text && date > Date.now() - justNow);
}

/** Tells classes something. When the answer is lost, the list of notices knows whether it went out, also at the next try: nobody gets it twice. */
export async function sendNotice(notice: NewNotice) {
  const { request } = await enterClassroom();
  const content = JSON.stringify(notice);
  if (inDoubt !== content || !await hasArrived(notice)) {
    inDoubt = content;
    await request.post('notice/send', { data: notice }).catch(async (error) => {
      const isLost = error instanceof RequestFailure && error.kind === 'transport';
      if (!isLost || !await hasArrived(notice).catch(() => false)) throw error;
    });
  }
  inDoubt = '';
}
