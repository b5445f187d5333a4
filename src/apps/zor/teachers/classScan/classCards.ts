import { computed, markRaw, reactive, shallowReactive } from 'vue';
import { useOutbox } from '@/core/outbox';
import { sameId, type ID } from '@/core/requests';
import type { ScannedCard } from '@/device/plugins/scannedCard';
import { filesOf, keepFiles, removeFiles } from '@/features/school/sheetScan/cardFiles';
import { titleOf } from '@/features/school/sheetScan/sheetScan';
import { countSteps, type ScannedAnswers } from './sendCard';
import type { Student } from './students';
import { sceneOf, type ScanTarget } from './target';

export interface HeldCard {
  student: Student;
  card: ScannedCard;
  date: number;
  steps: number;
  /** Id of the card's outbox entry. Once that entry has left the outbox, the server has the card. */
  entryID?: string;
}

/**
 * Returns a timestamp for a new card. The server tells a pupil's cards apart by timestamp,
 * so it is over a second later than all of `earlier`, even if that puts it in the future.
 */
function timeAfter(earlier: number[]) {
  const last = Math.max(0, ...earlier);
  return Date.now() > last + 1000 ? Date.now() : last + 1500;
}

const hold = ({ student, card, date }: ScannedAnswers, entryID?: string): HeldCard =>
  reactive({ student, card: markRaw(card), date, steps: countSteps(card), entryID });

/** Holds a class's scanned cards by pupil. Each card is sent in the background as soon as it is added with `keep`. */
export function createClassCards(target: ScanTarget) {
  const outbox = useOutbox();
  const channel = ['classScan', ...Object.values(sceneOf(target))].join('-');
  const waiting = outbox.follow<ScannedAnswers>(channel);
  const entries = computed(() => new Map(waiting.value.map((entry) => [entry.id, entry])));
  const cards = shallowReactive(new Map<string, HeldCard>());

  const keyOf = ({ id }: Student, { cardInfo: { eid, cardnum } }: ScannedCard) => [id, eid, cardnum].join('-');
  const entryOf = ({ entryID = '' }: HeldCard) => entries.value.get(entryID);
  const isSent = (held: HeldCard) => held.entryID !== undefined && !entryOf(held);
  const heldOf = (student: Student, eid: ID) =>
    [...cards.values()].filter((one) => sameId(one.student.id, student.id) && sameId(one.card.cardInfo.eid, eid));

  // Take over the cards that an earlier scan left in the outbox, possibly before an app restart.
  for (const { id, payload } of waiting.value) cards.set(keyOf(payload.student, payload.card), hold(payload, id));

  /** Card counts and upload status for each pupil and paper, sorted by pupil number. */
  const results = computed(() => {
    const papers = new Map<string, HeldCard[]>();
    for (const held of cards.values()) {
      const id = `${held.student.id}-${held.card.cardInfo.eid}`;
      papers.set(id, [...(papers.get(id) ?? []), held]);
    }
    return [...papers]
      .map(([id, held]) => ({
        id,
        student: held[0]!.student,
        cardCount: held.length,
        waitingCount: held.filter((one) => !isSent(one)).length,
        reason: held.map((one) => entryOf(one)?.msg).find(Boolean),
        failed: held.flatMap((one) => (entryOf(one)?.state === 'failed' ? one.entryID! : [])),
        progress: Math.floor(
          (100 *
            held.reduce(
              (sum, one) => sum + (isSent(one) ? one.steps : Object.keys(entryOf(one)?.steps ?? {}).length),
              0,
            )) /
            held.reduce((sum, { steps }) => sum + steps, 0),
        ),
      }))
      .sort((one, other) => Number(one.student.number) - Number(other.student.number));
  });
  const counts = computed(() => ({
    students: new Set([...cards.values()].map(({ student }) => String(student.id))).size,
    cards: cards.size,
    sent: [...cards.values()].filter(isSent).length,
  }));

  const cardsOf = (student: Student, eid: ID) => heldOf(student, eid).map(({ card }) => card);

  async function giveUp(held: HeldCard) {
    if (held.entryID === undefined || isSent(held)) return;
    await outbox.discard(held.entryID);
    void removeFiles(filesOf(held.card));
  }

  /** Adds a card and queues it for sending. It replaces the pupil's earlier card with the same card number. */
  async function keep(student: Student, card: ScannedCard) {
    await keepFiles(card);
    const key = keyOf(student, card);
    const answers = {
      target,
      student,
      card,
      date: timeAfter(heldOf(student, card.cardInfo.eid).map(({ date }) => date)),
    };
    const replaced = cards.get(key);
    if (replaced) await giveUp(replaced);
    const held = hold(answers);
    cards.set(key, held);
    const warning = `${student.name}的“${titleOf(card)}”答题卡可能没有上传成功，请从原来的入口重新打开${target.isPhotographed ? '拍卷' : '扫卷'}查看`;
    held.entryID = (await outbox.add<ScannedAnswers>('scannedCard', channel, answers, { warning })).id;
    return held;
  }

  /** Retries the failed cards. Also sends the first waiting card now, instead of at its next scheduled attempt. */
  const retry = (failed = results.value.flatMap((one) => one.failed)) =>
    Promise.all(
      [
        ...failed,
        ...waiting.value
          .filter(({ state }) => state === 'waiting')
          .slice(0, 1)
          .map(({ id }) => id),
      ].map(outbox.retry),
    );

  /** Clears the list and discards the cards that have not been sent. */
  function clear() {
    for (const held of cards.values()) void giveUp(held);
    cards.clear();
  }

  const find = (student: Student, card: ScannedCard) => cards.get(keyOf(student, card));
  return reactive({ target, channel, results, counts, cardsOf, find, keep, retry, clear });
}

export type ClassCards = ReturnType<typeof createClassCards>;

/** A scan in progress: a class's cards, and the controls for the scanner or camera that reads them. */
export interface ClassScan {
  cards: ClassCards;
  /** Returns to the scanner or camera for more cards. */
  more: () => unknown;
  /** Ends the scan. Queued cards are still sent. */
  end?: () => void;
  /**
   * Number of screens to go back when the scan is complete, from the list of scanned cards to the screen where the
   * scan began. Default 1. It is 2 for photos, because the photo screen lies in between.
   */
  depth?: number;
}
