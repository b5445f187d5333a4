import { anything, dataOf, flag, listOf, maybe, maybeId, maybeText, number, seconds, shape, text, type ID, type ReplyEnvelope } from '@/core/requests';
import { sectionsOf, type PaperExercise, type PaperSection } from '@/kits/questions/question/paper';
import type { Question } from '@/kits/questions/question/question';
import { readQuestion } from '@/kits/questions/question/readQuestion';

export const paperRecord = maybe(shape({
  id: maybeId,
  aeid: maybeId,
  title: text,
  used: seconds,
  /** The time for it, in seconds; 0 where there is no limit. */
  spend: number,
  listen: maybeText,
  topic: listOf(shape({ title: text, exerNo: maybeText, score: maybeText, exercises: listOf(anything) })),
}));

/** A paper of the academy, with what was answered in earlier visits. */
export interface Paper {
  examID?: ID;
  /** Each load asks the platform to make one, so it is loaded once. */
  isMadeByLoading?: boolean;
  /** The record that the answers belong to, where there is one already. */
  aeid?: ID;
  title: string;
  /** Spent on it in earlier visits. */
  used: number;
  /** The time for it, in seconds. */
  spend: number;
  /** A recording that its questions are about. */
  listen?: string;
  sections: PaperSection<PaperExercise>[];
  questions: Question[];
}

/** Nothing where the reply holds no paper. */
export function readPaper(reply: ReplyEnvelope): Paper | undefined {
  const found = dataOf(paperRecord, reply);
  if (!found) return undefined;
  const { id, topic, ...paper } = found;
  const topics = topic.map((one) => ({ ...one, exercises: one.exercises as PaperExercise[] }));
  const questions = topics.flatMap(({ exercises }) => exercises).map(readQuestion);
  return questions.length
    ? { ...paper, examID: id, sections: sectionsOf(topics, (_inSection, inPaper) => inPaper), questions }
    : undefined;
}

export const receiptRecord = shape({ aeid: maybeId, answerExam: maybe(shape({ id: maybeId })), needToSelf: flag });

/** What the platform says to answers. */
export interface Receipt {
  /** The record that they went to. */
  aeid?: ID;
  /** The pupil has to score written answers. */
  needsScore: boolean;
}

export function readReceipt(reply: ReplyEnvelope): Receipt {
  const { aeid, answerExam, needToSelf } = dataOf(receiptRecord, reply);
  // An id of 0 names none.
  return { aeid: [aeid, answerExam?.id].find((id) => Number(id) > 0), needsScore: needToSelf };
}
