import { recordOf, wrongAnswers, type AnswerRecord, type ItemAnswer } from './answers';
import { classesOf } from './classes';
import { exerciseWith, exercisesFor, type Exercise } from './exercises';
import type { School } from './school';
import type { SubjectID } from './subjects';
import { chance } from './time';

/** The causes of a wrong answer that a parent can record. */
export const causes: Record<number, string> = { 1: '审题错误', 2: '计算错误', 3: '知识错误', 4: '方法错误', 5: '其他' };

/** An exercise that a pupil got wrong, perhaps more than once. */
export interface WrongQuestion {
  id: number;
  exercise: Exercise;
  subject: SubjectID;
  /** The papers in which the pupil got it wrong, the latest first. */
  sources: { record: AnswerRecord; answers: ItemAnswer[] }[];
}

/** The parent's notes on a wrong question. */
export interface Review {
  isReviewed: boolean;
  /** True if the pupil has removed the question from the wrong-question book. */
  isRemoved?: boolean;
  causes: number[];
  note: string;
  /** The pupil's answers to similar exercises, by exercise id. */
  redone: Record<number, unknown>;
}

/** Returns a pupil's wrong-question book, the latest first. It covers all handed-in papers whose answers are released. */
export function wrongQuestionsOf(school: School, uid: number, subject?: number): WrongQuestion[] {
  const own = classesOf(uid);
  const questions = new Map<number, WrongQuestion>();
  for (const sitting of school.sittings.values()) {
    if (!own.some(({ id }) => id === sitting.classID) || (subject && sitting.paper.subject !== Number(subject)))
      continue;
    const record = recordOf(school, sitting, uid);
    if (record.state !== 'submitted' || sitting.isWithheld) continue;
    for (const answer of wrongAnswers(record)) {
      const { exercise } = answer;
      const id = record.pupil.no * 10_000 + exercise.id;
      const question = questions.get(id) ?? { id, exercise, subject: sitting.paper.subject, sources: [] };
      questions.set(id, question);
      const source = question.sources.find((one) => one.record === record);
      if (source) source.answers.push(answer);
      else question.sources.push({ record, answers: [answer] });
    }
  }
  const latest = ({ sources }: WrongQuestion) => sources[0]!.record.submitted!;
  for (const { sources } of questions.values())
    sources.sort((one, other) => other.record.submitted! - one.record.submitted!);
  return [...questions.values()]
    .filter(({ id }) => !school.reviews.get(id)?.isRemoved)
    .sort((one, other) => latest(other) - latest(one));
}

/** Returns the parent's notes on a wrong question. About a third of the questions start out reviewed. */
export function reviewOf(school: School, { id }: Pick<WrongQuestion, 'id'>): Review {
  const isReviewed = chance(id, 1) < 0.35;
  const first: Review = {
    isReviewed,
    causes: isReviewed ? [1 + Math.floor(chance(id, 2) * 5)] : [],
    note: isReviewed ? '下次先把条件圈出来。' : '',
    redone: {},
  };
  if (!school.reviews.has(id)) school.reviews.set(id, first);
  return school.reviews.get(id)!;
}

/** Returns up to three other exercises on the same knowledge point or, if there are none, of the same type. */
export function similarTo({ id, subject, gradeID, point, type }: Exercise): Exercise[] {
  const others = exercisesFor(gradeID, subject).filter((one) => one.id !== id);
  const close = others.filter((one) => one.point === point);
  return (close.length ? close : others.filter((one) => one.type === type)).slice(0, 3);
}

export const exerciseOfWrong = (id: number) => exerciseWith(id % 10_000);
