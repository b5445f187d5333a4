import {
  dataOf,
  flag,
  id,
  listOf,
  maybeId,
  maybeNumber,
  maybeText,
  number,
  sameId,
  shape,
  text,
  type Clean,
  type ID,
} from '@/core/requests';
import { askLibrary as ask, isPupilsLibrary, postLibrary } from './library';

const textbook = shape({
  id,
  icon: maybeText,
  title: text,
  subject: text,
  version: text,
  /** The book's chapters and sections, in order; `level` 2 is a chapter, 3 a section. */
  tag: listOf(shape({ id, title: text, level: number })),
  /** True if the book's printed pages are available as an e-book. */
  hasEbook: flag,
  level: maybeNumber,
  versionID: maybeId,
  schoolTypeID: maybeId,
  subjectID: maybeId,
});
export type Textbook = Clean<typeof textbook>;
export type Chapter = Textbook['tag'][number];

export const textbookSet = shape({ textbook: listOf(textbook) });

const choice = shape({ id, title: text });
export const schoolTypes = shape({ schoolTypes: listOf(shape({ title: text, subjects: listOf(choice) })) });
export const versions = shape({ version: listOf(choice) });
export const offeredBooks = shape({ textbook: listOf(choice) });

export const getTextbooks = async () =>
  dataOf(textbookSet, await ask('user/getTextbookContent', isPupilsLibrary() ? { _host: 'BV_HOST' } : {})).textbook;
export const getSchoolTypes = async () => dataOf(schoolTypes, await ask('system/getSchtSubjMap')).schoolTypes;
export const getVersions = async (schoolType: number, subject: ID) =>
  dataOf(versions, await ask('system/getVersion', { schoolType, subject })).version;

export const getOfferedBooks = async (schoolTypeID: number, subjectID: ID, versionID: ID) =>
  dataOf(offeredBooks, await ask('system/getTextbook', { schoolTypeID, subjectID, versionID })).textbook;

export const addTextbook = (textbookId: ID) => ask('user/setTextbook', { textbookId });
export const removeTextbook = (textbookID: ID) => ask('user/delTextbook', { textbookID });

export type Outline = Pick<Textbook, 'id' | 'level' | 'tag' | 'versionID' | 'schoolTypeID' | 'subjectID'>;

/** Returns the path from the textbook down to `chapter`. For a section, the path includes its parent chapter. */
function pathTo({ id: book, level = 1, tag }: Outline, chapter: Chapter) {
  const before = tag.slice(
    0,
    tag.findIndex((one) => sameId(one.id, chapter.id)),
  );
  const around = chapter.level === 3 && before.reverse().find((one) => one.level === 2);
  return [
    { level, value: book },
    ...(around ? [{ level: 2, value: around.id }] : []),
    { level: chapter.level, value: chapter.id },
  ];
}

/** Sends the user's current chapter to the server, so that other devices open at that chapter. */
export function reportChapter(book: Outline, chapter: Chapter) {
  const { versionID, schoolTypeID, subjectID } = book;
  return postLibrary('system/lastTag', {
    _host: 'BV_HOST',
    data: { type: 1, versionID, schoolTypeID, subjectID, date: Date.now(), tag: pathTo(book, chapter) },
  });
}
