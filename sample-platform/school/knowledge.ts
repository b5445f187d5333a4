/*
 * Turns answer records into score rates per knowledge point, as a flat list or as a tree. Both
 * flatten the records into one entry per exercise item, so a point met in several papers is
 * pooled, then group the entries by name and rate each group.
 */
import type { AnswerRecord, ItemAnswer } from './answers';
import { itemsIn } from './papers';
import { textbookOf } from './subjects';

/** A knowledge point with its score rate in percent. */
export interface KnownPoint {
  /**
   * The textbook section's id, or 900 plus the point's place in the result if no section title
   * matches.
   */
  id: number;
  name: string;
  rate: number;
}

interface AskedItem {
  point: string;
  isHard: boolean;
  chapter?: { id: number; title: string };
  section?: { id: number };
  score: number;
  full: number;
}

const asked = (records: AnswerRecord[]): AskedItem[] =>
  records.flatMap(({ sitting, answers }) => {
    // Keyed by the item object itself, so a copied item would find no answer. Unanswered items
    // score 0 but still add their full marks.
    const given = new Map<ItemAnswer['item'], ItemAnswer>(answers.map((answer) => [answer.item, answer]));
    return itemsIn(sitting.paper).map(({ exercise, item }) => {
      const chapter = textbookOf(exercise.gradeID, exercise.subject)?.chapters.find(({ sections }) =>
        sections.some(({ title }) => title === exercise.point),
      );
      return {
        point: exercise.point,
        isHard: exercise.difficulty > 4,
        chapter,
        section: chapter?.sections.find(({ title }) => title === exercise.point),
        score: given.get(item)?.score ?? 0,
        full: item.score,
      };
    });
  });

/**
 * Adds up marks before dividing, so 2 of 3 gives 667 / 10 = 66.7. The divisor is at least 1, so an
 * empty list gives 0, not NaN.
 */
function rateOf(items: AskedItem[]) {
  const sum = (read: (item: AskedItem) => number) => items.reduce((total, item) => total + read(item), 0);
  return (
    Math.round(
      (sum(({ score }) => score) /
        Math.max(
          1,
          sum(({ full }) => full),
        )) *
        1000,
    ) / 10
  );
}

/**
 * Groups keep the order of first appearance and hold at least one item, which `pointsOf` needs for
 * `items[0]`.
 */
const groups = (items: AskedItem[], nameOf: (item: AskedItem) => string | undefined) =>
  [...new Set(items.map(nameOf))]
    .filter((name) => name !== undefined)
    .map((name) => ({ name, items: items.filter((item) => nameOf(item) === name) }));

/** Returns the knowledge points that these answer records cover, each with its score rate. */
export const pointsOf = (records: AnswerRecord[]): KnownPoint[] =>
  groups(asked(records), ({ point }) => point).map(({ name, items }, index) => ({
    id: items[0]!.section?.id ?? 900 + index,
    name,
    rate: rateOf(items),
  }));

interface KnownTree extends Omit<KnownPoint, 'id'> {
  child: KnownTree[];
}

/** Returns the score rates as a tree: chapter, knowledge point, then basic and advanced questions. */
export const treeOf = (records: AnswerRecord[]): KnownTree[] =>
  groups(asked(records), ({ chapter, point }) => chapter?.title ?? point).map(({ name, items }) => ({
    name,
    rate: rateOf(items),
    child: groups(
      items.filter(({ chapter }) => chapter),
      ({ point }) => point,
    ).map((point) => {
      // A single kind is left out below, since it would repeat the point's own rate.
      const kinds = groups(point.items, ({ isHard }) => `${point.name}${isHard ? '的综合运用' : '的基础'}`);
      return {
        name: point.name,
        rate: rateOf(point.items),
        child: kinds.length > 1 ? kinds.map((kind) => ({ name: kind.name, rate: rateOf(kind.items), child: [] })) : [],
      };
    }),
  }));
