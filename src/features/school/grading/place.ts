import { link } from '@/core/navigation';
import { isGraded, type GradedExercise, type Pile } from './api';
import { wasLast } from './lastPlace';

/**
 * Returns the link to the grading screen of one question. If `starts` is true, the screen
 * skips the question's preview and opens the students' answers at once.
 */
export const gradingPlace = (pile: Pile, exercises: GradedExercise[], index: number, starts = false) =>
  link('main.teaHomeworkGradeDetail', {
    ...pile,
    index,
    eids: exercises.map(({ eid }) => eid).join(','),
    numbers: exercises.map(({ number }) => number).join(','),
    gradedNumber: exercises.filter(isGraded).length,
    starts: starts ? 1 : undefined,
  });

/**
 * Returns the link to resume grading. It opens the last viewed question if that is
 * unfinished, otherwise the first question with unscored answers.
 */
export function nextPlace(pile: Pile, exercises: GradedExercise[]) {
  const open = exercises.filter((one) => !isGraded(one));
  const next = open.find(({ eid }) => wasLast(eid)) ?? open[0];
  return gradingPlace(pile, exercises, next ? exercises.indexOf(next) : 0, true);
}
