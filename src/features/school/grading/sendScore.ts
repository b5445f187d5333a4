import { useOutbox } from '@/core/outbox';
import { usePrompt } from '@/core/prompt';
import { sameId, type ID } from '@/core/requests';
import { wait } from '@/core/wait';
import { scoreText } from '@/kits/questions/marking/scores';
import { channelOf, getPresentAnswers, saveScore, type Pile, type PresentAnswers } from './api';
import type { Occasion } from './useGrading';

/** A score waiting in the outbox; it survives an app restart. */
export interface GivenScore extends Occasion {
  pile: Pile;
  eid: ID;
  aexid: ID;
  score: number;
}

export interface ScoreOutcome {
  /** The answer's score on the server after this attempt. */
  score?: number;
  isRefused?: boolean;
  /** All answers to the question, as loaded just before sending. */
  present?: PresentAnswers;
}

/** Discards the answer's earlier scores that the server refused. Otherwise, they would be sent again when the grading next opens. */
function discardRefused({ pile, aexid }: GivenScore) {
  const outbox = useOutbox();
  for (const { id, state, payload } of outbox.follow<GivenScore>(channelOf(pile)).value)
    if (state === 'failed' && sameId(payload.aexid, aexid)) void outbox.discard(id);
}

const gathering = 300;
const looks = new Map<string, Promise<PresentAnswers>>();

/** Loads a question's current answers and scores. Calls within 300 ms share one request, to save requests when a teacher scores quickly. */
function look(pile: Pile, eid: ID) {
  const key = JSON.stringify([pile, eid]);
  const next =
    looks.get(key) ??
    wait(gathering).then(() => {
      looks.delete(key);
      return getPresentAnswers(pile, eid);
    });
  looks.set(key, next);
  return next;
}

/**
 * This device's own scores that the server may hold, by answer id: after a request fails, the one that it sent or those
 * before it. A correction must not take them for a colleague's.
 */
const ownScores = new Map<string, unknown[]>();

/** Sends a score, unless the answer got a different score meanwhile, from another device or a colleague. */
export async function sendScore(given: GivenScore): Promise<ScoreOutcome> {
  const { pile, eid, aexid, score, before, name } = given;
  const present = await look(pile, eid);
  const held = present.find(({ id }) => sameId(id, aexid))?.score;
  const key = String(aexid);
  const own = [before, score, ...(ownScores.get(key) ?? [])];
  ownScores.delete(key);
  if (held !== undefined && !own.includes(held)) {
    usePrompt().showTip(`${name}：已有${scoreText(held)}分，保留原评分`);
    return { score: held, present };
  }
  await saveScore(aexid, score).catch((error) => {
    ownScores.set(key, own);
    throw error;
  });
  discardRefused(given);
  return { score, present };
}
