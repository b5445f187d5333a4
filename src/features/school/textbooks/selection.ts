import { computed } from 'vue';
import { sameId, type ID } from '@/core/requests';
import { useUser } from '@/core/session';
import { lokiService } from '@/core/storage';
import { getTextbooks, reportChapter, type Chapter, type Outline, type Textbook } from './api';
import { isPupilsLibrary } from './library';

/**
 * The user's textbooks and the chosen textbook and chapter, all stored on the device.
 * Falls back to the first textbook if the chosen one has been removed.
 */
export function useTextbooks() {
  const account = useUser();

  const books = computed(() => lokiService.getUserKey<Textbook[]>('textbook', []));
  const chosenBook = computed(
    () => books.value.find(({ id }) => sameId(id, lokiService.getUserKey<ID>('textbookSelected'))) ?? books.value[0],
  );
  const chapters = computed(() => chosenBook.value?.tag ?? []);
  const chapter = computed(
    () => chapters.value.find(({ id }) => sameId(id, lokiService.getUserKey<ID>('chapter'))) ?? chapters.value[0],
  );

  const hasTextbook = computed(() => Boolean(account.info?.hasTextbook));

  function keep(found: Textbook[]) {
    lokiService.setUserKey('textbook', found);
    if (!account.info || hasTextbook.value === found.length > 0) return;
    account.info.hasTextbook = Number(found.length > 0);
    account.saveUser();
  }

  const refresh = async () => keep(await getTextbooks());

  /** Chooses a textbook and a chapter. Pass the textbook's `outline` if `books` may not be loaded or may lack it. */
  function choose(book?: ID, wanted?: ID, outline?: Outline) {
    const before = lokiService.getUserKey<ID>('chapter') ?? chapter.value?.id;
    lokiService.setUserKey('textbookSelected', book);
    lokiService.setUserKey('chapter', wanted);
    const now = outline ? outline.tag.find(({ id }) => sameId(id, wanted)) : chapter.value;
    if (isPupilsLibrary() && before && now && !sameId(before, now.id))
      reportChapter(outline ?? chosenBook.value!, now).catch(() => {});
  }

  /**
   * Chooses a chapter. Also stores the textbook's id, because `chosenBook` may be
   * just the default (the first textbook) and not stored yet.
   */
  const chooseChapter = ({ id }: Chapter) => choose(chosenBook.value?.id, id);

  /** Chooses a textbook and its first chapter. */
  const chooseBook = ({ id, tag }: Textbook) => choose(id, tag[0]?.id);

  return { books, chosenBook, chapters, chapter, hasTextbook, keep, refresh, choose, chooseChapter, chooseBook };
}
