import { computed, type WritableComputedRef } from 'vue';
import type { ID } from '@/core/requests';
import { sameId } from '@/core/requests';
import { lokiService } from '@/core/storage';
import { useTextbooks } from '@/features/school/textbooks/selection';
import { schoolStage, stages } from '../stage';
import { bookName, getChapters, getPoints, getShelf, type Point, type ShelfBook } from './api';

/** Source of a lesson list: a textbook (listed by chapter) or a subject (listed by knowledge point). */
export interface Place {
  type?: string;
  id?: string;
}

export interface PlaceContent {
  title: string;
  /** Heading of the chapter or knowledge point picker. `name` is the textbook with its edition, or the school stage with the subject. */
  about: { name: string; picture?: string };
  /** The textbook's school stage. For a subject, or a textbook without a stage, it is the school stage that the user has selected. */
  stage?: number;
  book?: ShelfBook;
  points: Point[];
}

export const isBook = ({ type }: Place) => type === 'book';

export async function loadPlace(place: Place): Promise<PlaceContent> {
  const { id = '' } = place;
  const stage = schoolStage.value;
  const [{ textbooks, subjSchooltypeMap }, points] = await Promise.all([
    getShelf(),
    isBook(place) ? getChapters(id) : getPoints(stage, id),
  ]);
  if (!isBook(place)) {
    const subject = subjSchooltypeMap.flatMap((one) => one.subject).find((one) => sameId(one.id, id));
    const title = subject?.title || '知识点微课';
    return {
      title,
      about: { name: (stages.find((one) => one.id === stage)?.name ?? '') + title, picture: subject?.icon },
      stage,
      points,
    };
  }
  const book = textbooks.find((one) => sameId(one.id, id));
  const title = book ? `${book.subject} ${bookName(book)}`.trim() : '教材微课';
  return {
    title,
    about: { name: `${title} ${book?.version ?? ''}`, picture: book?.thumb },
    stage: book?.schoolTypeID || stage,
    book,
    points,
  };
}

/**
 * Returns a writable ref to the id of the chapter or knowledge point last chosen for this textbook or subject. It is stored
 * on the device. For a textbook, the chapter that is chosen for all screens comes first; it may belong to another textbook.
 */
export function useLastPoint(place: Place) {
  const key = `${place.type}-${place.id}`;
  return computed({
    get: () =>
      (isBook(place) && lokiService.getUserKey<ID>('chapter')) ||
      lokiService.getUserKey<Record<string, ID>>('lastPoints', {})[key],
    set(point) {
      if (isBook(place)) lokiService.setUserKey('chapter', point);
      lokiService.setUserKey('lastPoints', {
        ...lokiService.getUserKey<Record<string, ID>>('lastPoints', {}),
        [key]: point,
      });
    },
  });
}

/** Selects a chapter or knowledge point. A chapter and its textbook are then also chosen on other screens, such as the homework form. */
export function moveTo(point: Point, last: WritableComputedRef<ID | undefined>, { book, points }: PlaceContent) {
  // Choose first, because `choose` reports the chapter to the server only if it differs from the stored one.
  if (book) useTextbooks().choose(book.id, point.id, { ...book, tag: points });
  // Without this, no other chapter could be selected if the shelf's reply lacks the textbook.
  last.value = point.id;
}
