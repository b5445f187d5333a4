import { sameId, type ID } from '@/core/requests';
import type { Classroom } from '@/kits/pupil';
import { withAnswers } from '@/kits/questions/answering/answers';
import type { ExamSubmission } from '@/kits/questions/answering/submission';
import type { Question } from '@/kits/questions/question/question';

/**
 * Loads the answers that were last saved on the platform. They arrive as an object or as a JSON
 * string; if the string can't be parsed, the result is an empty object.
 */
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

/** Returns the questions with the saved answers filled in. */
export const questionsWith = (questions: Question[], saved?: Partial<ExamSubmission>) =>
  questions.map((question) =>
    withAnswers(question, saved?.exam?.exercises?.find((entry) => sameId(entry?.exerciseID, question.id)) ?? undefined),
  );
