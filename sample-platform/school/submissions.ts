import type { AnswerRecord, ItemAnswer } from './answers';
import { itemsIn } from './papers';

/** Answers as the app sends them and gets them back. */
export interface Submission {
  exam: {
    examID: number;
    answerExamID: number | null;
    submit: number;
    exercises: {
      exerciseID: number;
      type: number;
      items: {
        exerciseItemID: number;
        type: number;
        option?: number[];
        answers?: { subjectiveID: number; answer: string }[];
        tScore?: number | string;
      }[];
    }[];
  };
  /** 1 handed in, 0 saved for later. */
  save: number;
  sceneID: number;
  used?: number;
  assignmentItemID?: number;
  scanExamID?: number;
  examinationRecordID?: number;
  /** The pupil's uid. This and `classID` are set only when a teacher sends the answers for a pupil. */
  uid?: number;
  classID?: number;
}

/** Converts a record's saved answers back to the format that the app sends. */
export function submissionOf({ aeid, sitting, answers, state, submitted, used }: AnswerRecord): Submission {
  const exercises = [...new Set(answers.map(({ exercise }) => exercise))];
  return {
    exam: {
      examID: sitting.paper.id,
      answerExamID: aeid,
      submit: submitted ?? Date.now() - 3_600_000,
      exercises: exercises.map((exercise) => ({
        exerciseID: exercise.id,
        type: exercise.type,
        items: answers
          .filter((answer) => answer.exercise === exercise)
          .map(({ item, options, texts }) => ({
            exerciseItemID: item.id,
            type: item.type,
            ...(item.options.length
              ? { option: options }
              : {
                  answers: item.questions
                    .map(({ id }, index) => ({ subjectiveID: id, answer: texts[index] ?? '' }))
                    .filter(({ answer }) => answer),
                }),
          })),
      })),
    },
    save: Number(state === 'submitted'),
    sceneID: sitting.scene,
    used,
  };
}

const isSame = (one: number[], other: number[]) => one.length === other.length && one.every((id) => other.includes(id));

/**
 * Stores a submission in an answer record. Choices are marked at once; written answers wait for the teacher.
 * With `keepsOthers`, items missing from the submission keep their earlier answers.
 */
export function takeSubmission(record: AnswerRecord, { exam, save, used }: Submission, { keepsOthers = false } = {}) {
  const sent = new Map(
    exam.exercises
      .filter(Boolean)
      .flatMap(({ items }) => items)
      .map((item) => [Number(item.exerciseItemID), item]),
  );
  record.answers = itemsIn(record.sitting.paper).flatMap(({ exercise, item }, position): ItemAnswer[] => {
    const given = sent.get(item.id);
    if (!given) return keepsOthers ? record.answers.filter((answer) => answer.item.id === item.id) : [];
    const options = (given.option ?? []).map(Number);
    const texts = item.questions.map(
      ({ id }) => given.answers?.find(({ subjectiveID }) => Number(subjectiveID) === id)?.answer ?? '',
    );
    const right = item.options.filter(({ isRight }) => isRight).map(({ id }) => id);
    if (!options.length && !texts.some(Boolean)) return [];
    return [
      {
        aexid: record.aeid * 100 + position + 1,
        exercise,
        item,
        options,
        texts,
        ...(given.tScore !== undefined && { score: Number(given.tScore) }),
        ...(item.options.length && { score: isSame(options, right) ? item.score : 0 }),
      },
    ];
  });
  record.state = save ? 'submitted' : 'saved';
  record.submitted = save ? Date.now() : undefined;
  record.used = used ?? record.used;
}
