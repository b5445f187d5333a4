import type { ID } from '@/core/requests';
import type { Classroom } from '@/kits/pupil';
import type { ExamSubmission } from '@/kits/questions/answering/submission';

/** What the platform saved last, as it was sent: a record, or still its text. One that cannot be read has no `exam`. */
export async function getSavedAnswers({ request }: Classroom, aeid?: ID): Promise<Partial<ExamSubmission> | undefined> {
  const { data } = await request.jsonp('submitExam/getRecentAnswer', { _host: 'BARE_HOST', aeid });
  if (!data || (Array.isArray(data) && !data.length)) return undefined;
  if (typeof data !== 'string') return data;
  try {
    return Object(JSON.parse(data));
  } catch {
    return {};
  }
}
