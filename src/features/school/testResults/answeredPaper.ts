import { useAppProfile } from '@/core/profile';
import {
  anything,
  flag,
  id,
  listOf,
  maybe,
  maybeId,
  maybeNumber,
  maybeText,
  nonzeroId,
  number,
  shape,
  text,
  type Clean,
  type ID,
} from '@/core/requests';
import { Role } from '@/core/session';
import type { Classroom } from '@/kits/pupil';
import type { CardLook } from '@/kits/questions/question/cardLook';
import { sectionsOf, type CardEntry, type PaperSection } from '@/kits/questions/question/paper';
import { resultsOptions } from './options';

/**
 * Fields that an exercise and an item have in common.
 * - `status`: 1 right, 2 wrong, 3 not answered, 4 half right
 * - `needSelf`: the pupil has not self-scored it yet
 * - `needTself`: the teacher has not scored it yet
 */
const answer = { exerNo: maybeText, status: number, needSelf: flag, needTself: flag, isComment: flag };

export const answeredPaper = maybe(
  shape({
    /** The paper's id. */
    eid: maybeId,
    subjectId: maybeId,
    /** The paper's title, as HTML. `subheading` is HTML too. */
    title: text,
    subheading: text,
    /** Hand-in time, in ms. */
    date: maybeNumber,
    score: maybeNumber,
    scoreTotal: number,
    scoreGrade: text,
    scanExamType: number,
    /** True if the result has already been sent to a teacher. */
    hadSend: flag,
    publicUserTypeObject: listOf(shape({ userTypeID: number, status: maybeNumber })),
    topic: listOf(
      shape({
        title: text,
        exerNo: maybeText,
        score: maybeText,
        exercises: listOf(
          shape({
            ...answer,
            id,
            /** Id of the pupil's answer; undefined if the exercise was not answered. */
            aqid: nonzeroId,
            hideExerNo: number,
            item: listOf(shape({ ...answer, aexid: nonzeroId })),
          }),
        ),
      }),
    ),
  }),
);

export type AnsweredPaper = NonNullable<Clean<typeof answeredPaper>>;
type AnsweredExercise = AnsweredPaper['topic'][number]['exercises'][number];
export type ResultEntry = CardEntry<AnsweredExercise>;

/** Some routes return the paper inside a `detail` field. */
const wrapped = shape({ detail: anything });

/** The part of an exam result that the school publishes: nothing, the grade, the score, or both. */
export const enum Release {
  nothing,
  grade,
  score,
  both,
}

/** Returns the `Release` setting for parents, or undefined if there is none. */
export const releasedToParents = (releases: { userTypeID: number; status?: number }[]) =>
  releases.find(({ userTypeID }) => userTypeID === Role.parent)?.status;

export async function getAnsweredPaper(
  { request }: Pick<Classroom, 'request'>,
  params: { aeid?: ID; sceneID?: ID; uid?: ID },
) {
  const { data } = await request.jsonp(...resultsOptions.chosen.routes.paper(params));
  return answeredPaper(wrapped(data).detail ?? data);
}

interface CardRules {
  /** True for a school exam. No answer is then shown as waiting for a score, and unanswered questions are plain grey circles. */
  isExam?: boolean;
  /** If true, the card shows only whether each question was answered, not whether it was right. */
  isAnswersOnly?: boolean;
  /**
   * True in the teacher's view. An answer is then shown as waiting until the
   * teacher has scored it, even if the pupil has self-scored it.
   */
  isTeachers?: boolean;
}

const looks: Record<number, CardLook> = { 1: 'right', 2: 'wrong', 3: 'unanswered', 4: 'half' };

const answerOf = ({ exercise, itemIndex }: ResultEntry) =>
  itemIndex === undefined ? exercise : exercise.item[itemIndex]!;

/** True if the card entry is answered. An entry for a whole exercise is answered only if all its items are. */
const isAnswered = ({ exercise, itemIndex }: ResultEntry) =>
  (itemIndex === undefined ? exercise.item : [exercise.item[itemIndex]!]).every(({ aexid }) => aexid !== undefined);

export function resultLook(entry: ResultEntry, { isExam, isAnswersOnly, isTeachers }: CardRules): CardLook | undefined {
  if (isAnswersOnly) return isAnswered(entry) ? 'answered' : 'unanswered';
  const { status, needSelf, needTself } = answerOf(entry);
  if (isExam) return status === 3 ? 'blank' : looks[status];
  return (isTeachers || needSelf) && needTself && status !== 3 ? 'waiting' : looks[status];
}

export const hasWaiting = (sections: PaperSection<AnsweredExercise>[], rules: CardRules) =>
  sections.some(({ entries }) => entries.some((entry) => resultLook(entry, rules) === 'waiting'));

export const hasNote = (entry: ResultEntry) => answerOf(entry).isComment;

/**
 * Builds the sections of a result's answer card. If a question has no printed number, its label is:
 * - its position in the paper, in apps with `countsQuestions`
 * - its position in the section, in an exam result
 * - otherwise "--"
 */
export const resultSections = ({ topic }: AnsweredPaper, { isExam, isAnswersOnly }: CardRules) =>
  sectionsOf(topic, (inSection, inPaper) => {
    if (useAppProfile().countsQuestions) return inPaper;
    return isExam && !isAnswersOnly ? inSection : '--';
  });
