import type { ID } from '@/core/requests';
import type { Question } from '@/kits/questions/question/question';
import { writeExercise, type AnswerEntry, type QuestionAnswer } from './answers';
import type { Join } from './pieces';

/** The platforms' codes for the occasion on which a paper is answered. */
export const enum AnswerSceneCode {
  homework = 1,
  classTest = 2,
  exam = 5,
  paper = 128,
  tagPaper = 133,
  diagnosis = 134,
  scannedPaper = 135,
  liveTask = 136,
  syncTest = 139,
}

/** One pupil's answers to one paper; sent as a JSON string. */
export interface ExamSubmission {
  app: string;
  exam: {
    examID: ID;
    /** Id of the pupil's answer record for this paper. */
    answerExamID?: ID | null;
    /** Timestamp of when this submission was built. */
    submit: number;
    exercises: (AnswerEntry | null)[];
  };
  /** 1 hands the paper in, 0 only saves it. */
  save: 0 | 1;
  /** Time spent on the paper over all visits, in milliseconds. */
  used: number;
  sceneID?: AnswerSceneCode | '';
  [field: string]: unknown;
}

/** Returns the answered exercises, sorted by id. */
export const exercisesByID = (questions: Question[], answers: QuestionAnswer[], join?: Join) =>
  questions
    .flatMap((question, index) => writeExercise(question, answers[index]!, join) ?? [])
    .sort((one, other) => Number(one.exerciseID) - Number(other.exerciseID));

/**
 * Returns one entry per question, in paper order. An unchanged question's entry is null, and trailing
 * nulls are dropped. A changed question without an answer is marked `noAnswerSave`.
 */
export function exercisesByPlace(
  questions: Question[],
  answers: QuestionAnswer[],
  isChanged: (index: number) => boolean = () => true,
  join?: Join,
) {
  const entries = questions.map((question, index) => {
    if (!isChanged(index)) return null;
    return (
      writeExercise(question, answers[index]!, join) ?? {
        exerciseID: question.id,
        type: question.type,
        items: [],
        noAnswerSave: 1,
      }
    );
  });
  while (entries.length && !entries.at(-1)) entries.pop();
  return entries;
}
