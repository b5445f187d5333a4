import { reactive, shallowReactive } from 'vue';
import type { Question } from './question';

/**
 * Creates a cache of a list's questions, by position. `ask` loads a question when it is first needed, and again only if
 * that failed. `given` holds questions that are already loaded. The cached questions are reactive.
 */
export function createQuestionCache<Q extends Question>(
  ask: (position: number) => Promise<Q | undefined>,
  given: readonly Q[] = [],
) {
  const kept = shallowReactive(new Map(given.map((question, position) => [position, reactive(question) as Q])));
  const asked = new Map<number, Promise<boolean>>();

  /** Loads the question at `position`. Resolves with false if there is none. */
  function load(position: number) {
    const earlier = asked.get(position);
    if (kept.has(position)) return Promise.resolve(true);
    if (earlier) return earlier;
    const answer = ask(position).then((question) => {
      if (question) kept.set(position, reactive(question) as Q);
      return question !== undefined;
    });
    answer.catch(() => asked.delete(position));
    asked.set(position, answer);
    return answer;
  }

  return { at: (position: number) => kept.get(position), load };
}

export type QuestionCache<Q extends Question = Question> = ReturnType<typeof createQuestionCache<Q>>;
