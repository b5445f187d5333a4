/*
 * Joins the exercises of every subject into one list and looks them up by id or by grade and
 * subject.
 */
import type { SubjectID } from '../subjects';
import { languageExercises } from './languages';
import { mathExercises } from './math';
import { mixedExercises } from './mixed';
import { scienceExercises } from './science';

export type { Exercise, Item } from './exercise';

export const exercises = [...mathExercises, ...languageExercises, ...scienceExercises, ...mixedExercises];

const byID = new Map(exercises.map((exercise) => [exercise.id, exercise]));

/**
 * Number() lets an id that arrives as text match the numeric keys; an unknown id gives undefined.
 */
export const exerciseWith = (id: number) => byID.get(Number(id));

export const exercisesFor = (gradeID: number, subject: SubjectID) =>
  exercises.filter((exercise) => exercise.gradeID === gradeID && exercise.subject === subject);

export const scoreOf = ({ items }: { items: { score: number }[] }) => items.reduce((sum, { score }) => sum + score, 0);
