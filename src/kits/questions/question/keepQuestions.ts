import { reactive, shallowReactive } from 'vue';
import type { Question } from './question';

/**
 * Caches the questions of a list by position. Each is requested once, when first needed, and again only after a failure. `given`
 * holds questions that are already loaded. The questions are reactive, so a change such as a new score shows at once.
 */
export function keepQuestions<Q extends Question>(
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

export type Questions<Q extends Question = Question> = ReturnType<typeof keepQuestions<Q>>;
