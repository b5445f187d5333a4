import { usePrompt } from '@/core/prompt';
import { maybeNumber, RequestFailure, type ID } from '@/core/requests';
import type { SheetAnswer } from '@/features/school/grading/sheets';
import { markAsBlur, Stage, submitScore, type GivenAnswer } from './api';

/** True if the server rejected the mark because the answer already has a score, usually a colleague's. */
const isColleagues = (error: unknown): error is RequestFailure =>
  error instanceof RequestFailure && error.kind === 'reply' && error.status === 1;

const tellFaster = () => usePrompt().showTip('已被其他老师评分');

/**
 * Creates the functions that score an exam answer or set it aside. It tracks each answer's status, because the server needs the
 * previous status with every score. Once an answer is scored or set aside, `taken` is called with its previous status.
 */
export function createMarks(taken: (before: Stage) => void) {
  const stages = new Map<string, Stage>();
  const stageOf = (id?: ID) => stages.get(String(id)) ?? Stage.open;

  function become(id: ID, stage: Stage) {
    const before = stageOf(id);
    stages.set(String(id), stage);
    taken(before);
  }

  /**
   * The latest request for each answer, by answer id. `inTurn` waits for it before sending
   * the next, so that scores for the same answer arrive in order.
   */
  const lines = new Map<string, Promise<unknown>>();
  const inTurn =
    <Result, Rest extends unknown[]>(send: (answer: SheetAnswer, ...rest: Rest) => Promise<Result>) =>
    (answer: SheetAnswer, ...rest: Rest) => {
      const turn = Promise.resolve(lines.get(String(answer.id)))
        .catch(() => {})
        .then(() => send(answer, ...rest));
      lines.set(String(answer.id), turn);
      return turn;
    };

  /**
   * All scores whose request failed, as `answer id/score`. The server may have stored any of
   * them, so it must not be mistaken for a colleague's on a retry.
   */
  const lost = new Set<string>();

  const send = (id: ID, given: number, stage: Stage) =>
    submitScore(id, given, stage).catch((error) => {
      if (!isColleagues(error)) lost.add(`${id}/${given}`);
      throw error;
    });

  async function score({ id }: SheetAnswer, given: number) {
    let held: number | undefined;
    try {
      await send(id!, given, stageOf(id));
    } catch (error) {
      if (!isColleagues(error)) throw error;
      held = maybeNumber((error.reply as { score?: unknown }).score);
      const isOwn = lost.has(`${id}/${held}`);
      if (isOwn) {
        if (held !== given) await send(id!, given, Stage.scored);
        held = undefined;
      } else tellFaster();
    }
    become(id!, Stage.scored);
    return held;
  }

  async function aside({ id }: SheetAnswer) {
    try {
      await markAsBlur(id!);
    } catch (error) {
      if (!isColleagues(error)) throw error;
      tellFaster();
      throw new RequestFailure('silent');
    }
    become(id!, Stage.aside);
  }

  /** Records the status of an answer loaded from the server. */
  const know = ({ aexid, tscore, isBlur }: GivenAnswer) =>
    void stages.set(String(aexid), tscore !== undefined ? Stage.scored : isBlur ? Stage.aside : Stage.open);

  return { score: inTurn(score), aside: inTurn(aside), know };
}
