import { reactive, watch } from 'vue';
import { useOutbox, type OutboxEntry } from '@/core/outbox';
import { usePrompt } from '@/core/prompt';
import { RequestFailure, sameId, type ID } from '@/core/requests';
import { channelOf, type GradedQuestion, type Pile, type PresentAnswers } from './api';
import type { GivenScore, ScoreOutcome } from './sendScore';
import type { SheetAnswer } from './sheets';
import type { SendScore } from './useGrading';

/**
 * Sends the scores for a `Pile` (one class's answers to a paper). They go through the outbox,
 * so that they are still sent after the screen or the app is closed.
 */
export function useScores({ classID, examID, assignmentItemID, scanExamID }: Pile) {
  const pile = { classID, examID, assignmentItemID, scanExamID };
  const outbox = useOutbox();
  const channel = channelOf(pile);
  /**
   * Callbacks waiting for the outcome of pending scores, by outbox entry id. If another
   * browser tab sent the entry, the callback is called without an outcome.
   */
  const awaited = new Map<string, (outcome?: ScoreOutcome) => void>();

  const unseen = reactive<string[]>([]);

  /** Shows a toast, or a dialog if the phone is in the background, because the toast would be gone when the teacher returns. */
  function tell(text: string) {
    const { alert, showTip } = usePrompt();
    if (!document.hidden) return showTip(text);
    if (unseen.push(text) === 1) void alert({ body: () => unseen.join('\n') }).then(() => unseen.splice(0));
  }

  function finish({ id }: Pick<OutboxEntry, 'id'>, outcome?: ScoreOutcome) {
    awaited.get(id)?.(outcome);
    awaited.delete(id);
  }
  const waiting = outbox.follow<GivenScore, ScoreOutcome>(channel, finish);

  // Retry the scores that failed to send while this paper's grading screen was closed.
  for (const { id, state } of waiting.value) if (state === 'failed') void outbox.retry(id);
  watch(
    () => waiting.value.map((entry) => ({ entry, state: entry.state })),
    (present) => {
      for (const id of awaited.keys()) if (!present.some(({ entry }) => entry.id === id)) finish({ id });
      for (const { entry, state } of present) {
        if (state !== 'failed') continue;
        void outbox.discard(entry.id);
        tell(`${entry.payload.name}：复评分失败`);
        finish(entry, { score: entry.payload.before, isRefused: true });
      }
    },
  );

  /** Returns the `SendScore` function for one question of the paper. */
  const sendFor =
    (question: GradedQuestion): SendScore =>
    async ({ id: aexid }, score, occasion) => {
      const given = { pile, eid: question.id, aexid: aexid!, score, ...occasion };
      const warning = `${occasion.name}的评分可能没有保存，请打开批改查看`;
      const { id } = await outbox.add<GivenScore>('score', channel, given, { lane: String(aexid), warning });
      const outcome = await new Promise<ScoreOutcome | undefined>((resolve) => awaited.set(id, resolve));
      takeOver(question, outcome?.present);
      // Fail silently, because a toast has already been shown.
      if (outcome?.isRefused) throw new RequestFailure('silent');
      return outcome?.score;
    };

  const answersOf = ({ sheets }: GradedQuestion) => sheets.flatMap(({ answers }) => answers);
  const isOnItsWay = (id?: ID) => waiting.value.some(({ payload }) => sameId(payload.aexid, id));

  /** The answers on screen. `takeOver` skips them, so that they don't change while the teacher reads them. */
  let shown: SheetAnswer[] = [];

  /** Copies in the scores that other teachers or devices have given meanwhile, so that those answers are not scored twice. */
  function takeOver(question: GradedQuestion, present: PresentAnswers = []) {
    const scores = new Map(present.map(({ id, score }) => [String(id), score]));
    for (const answer of answersOf(question)) {
      if (answer.score === undefined && !isOnItsWay(answer.id) && !shown.includes(answer))
        answer.score = scores.get(String(answer.id));
    }
  }

  /** Applies the scores still in the outbox to a question that has just been loaded. */
  function restore(question: GradedQuestion) {
    for (const answer of answersOf(question)) {
      let accepted = answer.score;
      for (const { id, payload } of waiting.value) {
        if (!sameId(payload.aexid, answer.id)) continue;
        answer.score = payload.score;
        awaited.set(id, (outcome) => {
          if (!outcome) return;
          // `payload.before` may be an earlier score that was refused, too.
          if (!outcome.isRefused) accepted = outcome.score;
          answer.score = accepted;
        });
      }
    }
  }

  return {
    sendFor,
    restore,
    show: (answers: SheetAnswer[]) => {
      shown = answers;
    },
  };
}
