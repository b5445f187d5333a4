import { reactive } from 'vue';
import { dataOf, sameId, type ID, type ReplyEnvelope, type RequestFailure } from '@/core/requests';
import { Role, useUser } from '@/core/session';
import { localStorage } from '@/core/storage';
import { textbookSet, type Chapter, type Textbook } from '@/features/school/textbooks/api';
import { getClassroom } from '@/kits/pupil';
import { ResourceKind } from '@/kits/resources/resourceKind';
import { resourceTypeOf } from '@/kits/resources/resourceTypes';

interface Held {
  books: Textbook[];
  book: Partial<Textbook>;
  chapter: Partial<Chapter>;
}

let stored: Held | undefined;

/** Reads the storage on the first call, because the prefix of its keys is not known while this module loads. */
function held() {
  if (stored) return stored;
  const books: unknown = localStorage.getObject('textbookResource');
  return (stored = reactive<Held>({
    books: Array.isArray(books) ? books : [],
    book: localStorage.getObject('textbookResourceSelected'),
    chapter: localStorage.getObject('chapterResource'),
  }));
}

function positionIn(list: { id: ID }[], { id }: { id?: ID }) {
  const position = list.findIndex((one) => sameId(one.id, id));
  return position < 0 ? undefined : position;
}

const tabsOf = (...types: ResourceKind[]) =>
  types.map((type) => ({ type, title: resourceTypeOf({ type })!.name, hasData: true, list: [] as unknown[] }));
const groupsOf = (...types: ResourceKind[]) => [tabsOf(...types), tabsOf(...types), tabsOf(...types)];

/** The textbook and chapter chosen for lessons in class. They are independent of those chosen for homework and lesson plans. */
export const $textbookResource = {
  get textbook() {
    return held().books;
  },

  /** Loads the textbooks. Returns those held before. Without a classroom session, sends nothing and calls neither function. */
  getTextbookContent(ok?: (reply: ReplyEnvelope) => void, fail?: (reply: RequestFailure) => void) {
    const before = held().books;
    void getClassroom()
      .then(({ request }) => request.jsonp('user/getTextbookContent'))
      .then(
        (reply) => {
          held().books = dataOf(textbookSet, reply).textbook;
          localStorage.set('textbookResource', held().books);
          ok?.(reply);
        },
        (failure: RequestFailure) => {
          if (failure.kind !== 'silent') fail?.(failure);
        },
      );
    return before;
  },

  getChapter: () => held().chapter,

  changeChapter(chapter: Partial<Chapter>) {
    held().chapter = chapter;
    localStorage.set('chapterResource', chapter);
  },

  changeTextbook: (textbook: Textbook) => void (held().book = textbook),

  getChapterIndex() {
    const { books, book, chapter } = held();
    return {
      textbook: positionIn(books, book),
      chapter: books.map(({ tag }) => positionIn(tag, chapter)).find((position) => position !== undefined),
    };
  },

  /** Moves to the next or the previous chapter, but not beyond the textbook's last or first. */
  getChapterAround(forward: boolean, callback?: (chapter: Partial<Chapter>) => void) {
    const { books, chapter } = held();
    const { chapter: position } = $textbookResource.getChapterIndex();
    // After a restart no textbook is chosen, so use the one that has the chapter.
    const { tag = [] } =
      $textbookResource.getCurrentTextbook() ?? books.find((one) => positionIn(one.tag, chapter) !== undefined) ?? {};
    const next =
      position === undefined ? undefined : tag[Math.max(0, Math.min(position + (forward ? 1 : -1), tag.length - 1))];
    if (next) $textbookResource.changeChapter(next);
    callback?.(held().chapter);
    return held().chapter;
  },

  getCurrentTextbook(): Textbook | undefined {
    const { books, book } = held();
    return books.find(({ id }) => sameId(id, book.id));
  },

  /** Returns new, empty resource tabs: three groups of them, or for role 4 a single list. */
  getResource(role: ID | undefined = useUser().info?.utype) {
    if (Number(role) === 4)
      return tabsOf(ResourceKind.lecture, ResourceKind.slides, ResourceKind.guide, ResourceKind.audio);
    if (Number(role) !== Role.teacher) return groupsOf(ResourceKind.lecture, ResourceKind.course);
    return groupsOf(
      ResourceKind.lecture,
      ResourceKind.course,
      ResourceKind.exercise,
      ResourceKind.paper,
      ResourceKind.plan,
      ResourceKind.guide,
      ResourceKind.slides,
    );
  },
};
