import { reactive, shallowReactive } from 'vue';
import type { Question } from './question';

/**
 * The questions of a list by their place. Each is asked for when it is first needed,
 * once, and again only after a failure. `given` holds those that are there already.
 * What a screen changes in a question, such as a score just given, shows at once.
 */
export function keepQuestions<Q extends Question>(
  ask: (position: number) => Promise<Q | undefined>,
  given: readonly Q[] = [],
) {
  const kept = shallowReactive(new Map(given.map((question, position) => [position, reactive(question) as Q])));
  const asked = new Map<number, Promise<boolean>>();

  /** Resolves with whether there is such a question. */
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
