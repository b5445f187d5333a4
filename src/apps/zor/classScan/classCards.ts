import { computed, reactive } from 'vue';
import { useOutbox } from '@/core/outbox';
import { sameId, type ID } from '@/core/requests';
import type { ScannedCard } from '@/device/plugins/scannedCard';
import { uniqueTime } from '@/device/uniqueTime';
import { stepsOf, type ScannedAnswers } from './sendCard';
import type { Student } from './students';
import type { ScanTarget } from './target';

export interface HeldCard {
  student: Student;
  card: ScannedCard;
  date: number;
  /** In the outbox; once it has left that, the platform has the card. */
  entryID?: string;
}

/** The cards of a whole class by their pupils. Each is sent in the background as soon as it is kept. */
export function createClassCards(target: ScanTarget) {
  const outbox = useOutbox();
  const channel = `classScan-${uniqueTime()}`;
  const waiting = outbox.follow<ScannedAnswers>(channel);
  const cards = reactive(new Map<string, HeldCard>());

  const keyOf = ({ id }: Student, { cardInfo: { eid, cardnum } }: ScannedCard) => [id, eid, cardnum].join('-');
  const entryOf = ({ entryID }: HeldCard) => waiting.value.find(({ id }) => id === entryID);
  const isSent = (held: HeldCard) => held.entryID !== undefined && !entryOf(held);

  const paperIDOf = ({ student, card }: HeldCard) => `${student.id}-${card.cardInfo.eid}`;

  /** What each pupil has of a paper, by the pupils' numbers. */
  const results = computed(() => [...new Set([...cards.values()].map(paperIDOf))].map((id) => {
    const held = [...cards.values()].filter((one) => paperIDOf(one) === id);
    const steps = held.reduce((sum, { card }) => sum + stepsOf(card), 0);
    const done = held.reduce((sum, one) => sum + (isSent(one) ? stepsOf(one.card) : Object.keys(entryOf(one)?.steps ?? {}).length), 0);
    return {
      id,
      student: held[0]!.student,
      cardCount: held.length,
      waitingCount: held.filter((one) => !isSent(one)).length,
      failed: held.flatMap((one) => (entryOf(one)?.state === 'failed' ? one.entryID! : [])),
      progress: Math.floor(100 * done / steps),
    };
  }).sort((one, other) => Number(one.student.number) - Number(other.student.number)));
  const counts = computed(() => ({
    students: new Set([...cards.values()].map(({ student }) => String(student.id))).size,
    cards: cards.size,
    sent: [...cards.values()].filter(isSent).length,
  }));

  const cardsOf = (student: Student, eid: ID) =>
    [...cards.values()].filter((one) => one.student.id === student.id && sameId(one.card.cardInfo.eid, eid)).map(({ card }) => card);

  /** Takes the place of an earlier card with the same number. */
  async function keep(student: Student, card: ScannedCard) {
    const key = keyOf(student, card);
    const replaced = cards.get(key);
    if (replaced?.entryID) await outbox.discard(replaced.entryID);
    const date = uniqueTime();
    cards.set(key, { student, card, date });
    const held = cards.get(key)!;
    const { id } = await outbox.add<ScannedAnswers>('scannedCard', channel, { target, student, card, date });
    held.entryID = id;
    return held;
  }

  const retry = (entryIDs: string[]) => Promise.all(entryIDs.map((id) => outbox.retry(id)));

  /** Gives up what has not been sent. */
  function clear() {
    for (const { id } of [...waiting.value]) void outbox.discard(id);
    cards.clear();
  }

  const find = (student: Student, card: ScannedCard) => cards.get(keyOf(student, card));
  return reactive({ target, results, counts, cardsOf, find, keep, retry, clear });
}

export type ClassCards = ReturnType<typeof createClassCards>;

/** The cards of a class while they are scanned or photographed. */
export interface ClassScan {
  cards: ClassCards;
  /** Leads back to where more cards are taken. */
  more: () => unknown;
  /** Gives up what has not been sent. */
  end: () => void;
  /** How many screens lie between the check and where it began; one without a scanner of its own is one more. */
  depth?: number;
}
