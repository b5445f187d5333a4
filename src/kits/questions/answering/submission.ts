import type { ID } from '@/core/requests';
import type { Question } from '@/kits/questions/question/question';
import { writeExercise, type AnswerEntry, type QuestionAnswer } from './answers';
import type { Join } from './pieces';

/** On which occasion a paper is answered, in the platforms' numbers. */
export const enum AnswerSceneCode {
  homework = 1, classTest = 2, exam = 5,
  paper = 128, tagPaper = 133, diagnosis = 134, scannedPaper = 135, liveTask = 136, syncTest = 139,
}

/** One pupil's answers to one paper; sent as a JSON text. */
export interface ExamSubmission {
  app: string;
  exam: {
    examID: ID;
    /** The record that the answers belong to. */
    answerExamID?: ID | null;
    /** When it was put together. */
    submit: number;
    exercises: (AnswerEntry | null)[];
  };
  /** 1 hands it in, 0 keeps it for later. */
  save: 0 | 1;
  /** In milliseconds, over all visits. */
  used: number;
  sceneID?: AnswerSceneCode | '';
  [field: string]: unknown;
}

/** The answered exercises, in the order of their ids. */
export const exercisesByID = (questions: Question[], answers: QuestionAnswer[], join?: Join) =>
  questions
    .flatMap((question, index) => writeExercise(question, answers[index]!, join) ?? [])
    .sort((one, other) => Number(one.exerciseID) - Number(other.exerciseID));

/**
 * Every exercise at its place in the paper, with a mark where it has no answer. What was
 * not changed is null; the list ends with the last change.
 */
export function exercisesByPlace(questions: Question[], answers: QuestionAnswer[], isChanged: (index: number) => boolean = () => true, join?: Join) {
  const entries = questions.map((question, index) => {
    if (!isChanged(index)) return null;
    return writeExercise(question, answers[index]!, join) ?? { exerciseID: question.id, type: question.type, items: [], noAnswerSave: 1 };
  });
  while (entries.length && !entries.at(-1)) entries.pop();
  return entries;
}
