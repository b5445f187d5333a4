import {
  anything,
  dataOf,
  flag,
  listOf,
  maybe,
  maybeId,
  maybeText,
  number,
  seconds,
  shape,
  text,
  type ID,
  type ReplyEnvelope,
} from '@/core/requests';
import { sectionsOf, type PaperExercise, type PaperSection } from '@/kits/questions/question/paper';
import type { Question } from '@/kits/questions/question/question';
import { readQuestion } from '@/kits/questions/question/readQuestion';

export const paperRecord = maybe(
  shape({
    id: maybeId,
    aeid: maybeId,
    title: text,
    used: seconds,
    /** Time limit in seconds; 0 if there is none. */
    spend: number,
    listen: maybeText,
    topic: listOf(shape({ title: text, exerNo: maybeText, score: maybeText, exercises: listOf(anything) })),
  }),
);

/** A paper of the academy, with the answers from earlier visits. */
export interface Paper {
  examID?: ID;
  /** True if every load makes the platform create a new paper, so it must not be reloaded. */
  isMadeByLoading?: boolean;
  /** Id of the answer record, if there is one already. */
  aeid?: ID;
  title: string;
  /** Time spent in earlier visits, in seconds. */
  used: number;
  /** Time limit, in seconds. */
  spend: number;
  /** URL of the audio for a listening test. */
  listen?: string;
  sections: PaperSection<PaperExercise>[];
  questions: Question[];
}

/** Parses a paper from a reply. Returns undefined if there is none or it has no questions. */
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

/** The platform's reply to submitted answers. */
export interface Receipt {
  /** Id of the record in which the answers were stored. */
  aeid?: ID;
  /** True if the pupil still has to self-score written answers. */
  needsScore: boolean;
}

export function readReceipt(reply: ReplyEnvelope): Receipt {
  const { aeid, answerExam, needToSelf } = dataOf(receiptRecord, reply);
  // An id of 0 means none.
  return { aeid: [aeid, answerExam?.id].find((id) => Number(id) > 0), needsScore: needToSelf };
}
