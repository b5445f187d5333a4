import { request } from '@/core/requests';
import type { QuestionRecord } from './questions';

/** Loads exercises by id: each is asked for once, and again only after a failure. */
export function keepExercises() {
  const kept = new Map<QuestionRecord['id'], Promise<QuestionRecord | undefined>>();
  return (id: QuestionRecord['id']) => {
    let exercise = kept.get(id);
    if (!exercise) {
      exercise = request.jsonp('resource/exerciseDetail', { exerciseID: id }).then(({ data }) => data || undefined);
      exercise.catch(() => kept.delete(id));
      kept.set(id, exercise);
    }
    return exercise;
  };
}
