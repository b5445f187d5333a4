import { link } from '@/core/navigation';
import { isGraded, type GradedExercise, type Pile } from './api';
import { wasLast } from './lastPlace';

/** The way to one question of a pile; `starts` goes straight to the students. */
export const gradingPlace = (pile: Pile, exercises: GradedExercise[], index: number, starts = false) => link('main.teaHomeworkGradeDetail', {
  ...pile,
  index,
  eids: exercises.map(({ eid }) => eid).join(','),
  numbers: exercises.map(({ number }) => number).join(','),
  gradedNumber: exercises.filter(isGraded).length,
  starts: starts ? 1 : undefined,
});

/** Where grading goes on: the question of last time, or else the first that somebody waits in. */
export function nextPlace(pile: Pile, exercises: GradedExercise[]) {
  const open = exercises.filter((one) => !isGraded(one));
  const next = open.find(({ eid }) => wasLast(eid)) ?? open[0];
  return gradingPlace(pile, exercises, next ? exercises.indexOf(next) : 0, true);
}
