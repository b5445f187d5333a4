import { usePrompt } from '@/core/prompt';
import { RequestFailure, sameId, type ID } from '@/core/requests';
import { wait } from '@/core/wait';
import { showScore } from '@/kits/questions/marking/scores';
import { getPresentAnswers, saveScore, type Pile, type PresentAnswers } from './api';
import type { Occasion } from './useGrading';

/** A score on its way to the platform, also after the app was closed. */
export interface GivenScore extends Occasion {
  pile: Pile;
  eid: ID;
  aexid: ID;
  score: number;
}

export interface ScoreOutcome {
  /** What the answer has now. */
  score?: number;
  isRefused?: boolean;
  /** How all answers to the question stood just before. */
  present?: PresentAnswers;
}

const gathering = 300;
const looks = new Map<string, Promise<PresentAnswers>>();

/** One look for all scores of a moment, so that a class takes few. */
function look(pile: Pile, eid: ID) {
  const key = JSON.stringify([pile, eid]);
  const next = looks.get(key) ?? wait(gathering).then(() => {
    looks.delete(key);
    return getPresentAnswers(pile, eid);
  });
  looks.set(key, next);
  return next;
}

/** Sends a score, unless the answer has got another one meanwhile, on another device or from a colleague. */
export async function sendScore({ pile, eid, aexid, score, before, name }: GivenScore): Promise<ScoreOutcome> {
  const { showTip } = usePrompt();
  const present = await look(pile, eid);
  const held = present.find(({ id }) => sameId(id, aexid))?.score;
  if (held !== undefined && held !== before && held !== score) {
    showTip(`${name}：已有${showScore(held)}分，保留原评分`);
    return { score: held, present };
  }
  try {
    await saveScore(aexid, score);
    return { score, present };
  } catch (error) {
    if (!(error instanceof RequestFailure && error.kind === 'reply')) throw error;
    showTip(`${name}：复评分失败`);
    return { score: held, isRefused: true, present };
  }
}
