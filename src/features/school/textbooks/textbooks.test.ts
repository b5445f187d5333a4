/*
 * Tests the choice of textbook and chapter, and the chain of dialogs that adds a textbook, against
 * prepared platform replies. The first three tests fill the device's list through `refresh`, then
 * follow how choosing and removing change `chosenBook` and `chapter`, or what gets reported to the
 * server. The last one clicks through the choice pages and checks the requests that result.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { useOverlays } from '@/core/overlays';
import { useAppProfile } from '@/core/profile';
import { useUser } from '@/core/session';
import { lokiService } from '@/core/storage';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { openScreen } from '../../../../tests/openScreen';
import { platform } from '../../../../tests/platform';
import ChoicePage from './ChoicePage.vue';
import { textbookChooser } from './chooseTextbook';
import { useTextbooks } from './selection';

const book = (id: number, ...chapters: number[]) => ({
  id,
  title: `第${id}册`,
  tag: chapters.map((chapter) => ({ id: chapter, title: `${chapter}`, level: 2 })),
});
/**
 * Calling this again replaces the earlier reply, so a later `refresh` sees a changed list; with no
 * arguments the list is empty.
 */
const hold = (...textbook: object[]) => platform.answer('tsapi/user/getTextbookContent', { data: { textbook } });

// `useTextbooks` reads its choices from the user's storage and `hasTextbook` from the account
// info. Without a login, `keep` would return before updating that flag.
beforeEach(() => {
  lokiService.closeUserDB();
  lokiService.loadUserDB(7);
  useUser().loginEnd({ ssk: 'parent', data: { uid: 7, utype: 3 } });
});

it('defaults to the first textbook, and to the first chapter of a newly chosen one', async () => {
  // Chapter 12 is in both books on purpose: if `chooseBook` left the stored chapter alone, 12
  // would still match in book 2 and the result would not be 21.
  hold(book(1, 11, 12), book(2, 21, 12));
  const { books, chosenBook, chapter, refresh, chooseBook, chooseChapter, hasTextbook } = useTextbooks();
  expect([chapter.value, hasTextbook.value]).toEqual([undefined, false]);
  await refresh();
  expect([chosenBook.value?.id, chapter.value?.id, hasTextbook.value]).toEqual([1, 11, true]);
  chooseChapter(books.value[0]!.tag[1]!);
  expect(chapter.value?.id).toBe(12);
  chooseBook(books.value[1]!);
  expect([chosenBook.value?.id, chapter.value?.id]).toEqual([2, 21]);
});

it('falls back to the first textbook when the chosen one is removed, and to none when all are', async () => {
  hold(book(1, 11), book(2, 21));
  const { books, chosenBook, chapter, refresh, chooseBook, hasTextbook } = useTextbooks();
  await refresh();
  chooseBook(books.value[1]!);
  // The stored choice still names book 2 and chapter 21. Neither is in the new list, so both
  // lookups fall back to the first entry.
  hold(book(1, 11));
  await refresh();
  expect([chosenBook.value?.id, chapter.value?.id]).toEqual([1, 11]);
  hold();
  await refresh();
  expect([chosenBook.value, chapter.value, hasTextbook.value]).toEqual([undefined, undefined, false]);
});

it('reports the path of a newly chosen section if textbooks belong to the pupil', async () => {
  useAppProfile().lessonsOf = 'pupil';
  platform.answer('dsapi/user/getTextbookContent', {
    data: {
      textbook: [
        {
          id: 1,
          versionID: 4,
          tag: [
            { id: 11, level: 2 },
            { id: 111, level: 3 },
            { id: 12, level: 2 },
            { id: 121, level: 3 },
          ],
        },
      ],
    },
  });
  platform.answer('dsapi/system/lastTag');
  const { chapters, refresh, choose, chooseChapter } = useTextbooks();
  await refresh();
  // Sends no report: nothing is stored yet, so the previous chapter is the default, 11, which is
  // also the one chosen here.
  chooseChapter(chapters.value[0]!);
  // Going from 11 to 121 is a change, so it is reported with its path: book 1, chapter 12, section
  // 121.
  chooseChapter(chapters.value[3]!);
  // A textbook that is not on the device yet is reported too, and only once.
  const fresh = { id: 2, tag: [{ id: 21, title: '', level: 2 }] };
  choose(2, 21, fresh);
  choose(2, 21, fresh);
  // `choose` does not return the promise of its report, so let pending work finish before reading
  // the calls.
  await new Promise((resolve) => setTimeout(resolve));
  const reports = platform.calls.filter(({ route }) => route === 'dsapi/system/lastTag');
  expect(reports.map(({ params }) => [0, 1, 2].map((step) => params[`data[tag][${step}][value]`]))).toEqual([
    ['1', '12', '121'],
    ['2', '21', undefined],
  ]);
});

it("adds a textbook of the chosen subject's school stage", async () => {
  fakeNavigation();
  const options = (id: number) => [{ id, title: `${id}` }];
  const schoolTypes = [{ subjects: options(4) }, { subjects: options(5) }];
  platform.answer('tsapi/system/getSchtSubjMap', { data: { schoolTypes } });
  platform.answer('tsapi/system/getVersion', { data: { version: options(6) } });
  platform.answer('tsapi/system/getTextbook', { data: { textbook: options(7) } });
  platform.answer('tsapi/user/setTextbook');
  // Stage 2 preselects group 1, the second one, whose only subject is 5. The group number is
  // turned back into school type 2 for the requests.
  const added = textbookChooser(() => 2)();
  for (const step of [0, 1, 2]) {
    // Each step stays open until the next one resolves, so the overlays pile up and step n is
    // found at index n.
    const { props, close } = await vi.waitUntil(() => useOverlays().overlays[step]);
    const { root } = openScreen(ChoicePage, {}, { ...props, onClose: close });
    (await vi.waitUntil(() => root.querySelector<HTMLElement>('li button'))).click();
  }
  expect(await added).toBe(true);
  // Skips the first call, which loaded the subjects.
  expect(platform.calls.slice(1).map(({ params }) => params)).toMatchObject([
    { schoolType: '2', subject: '5' },
    { schoolTypeID: '2', subjectID: '5', versionID: '6' },
    { textbookId: '7' },
  ]);
});
