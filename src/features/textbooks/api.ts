/*
 * Wraps the library's textbook requests. Replies to the reading calls pass through a declared
 * shape and are unwrapped to the list inside, so callers get plain arrays; adding and removing
 * hand back the raw reply.
 */
import { dataOf, id, listOf, maybeText, number, shape, text, type Clean, type ID } from '@/core/requests';
import { askLibrary as ask } from './library';

const textbook = shape({
  id, icon: maybeText, title: text, subject: text, version: text,
  /** Its chapters and their sections, in order; `level` 2 is a chapter. */
  tag: listOf(shape({ id, title: text, level: number })),
});
export type Textbook = Clean<typeof textbook>;
export type Chapter = Textbook['tag'][number];

export const textbookSet = shape({ textbook: listOf(textbook) });

/**
 * One pair of id and title serves subjects, versions and books alike.
 */
const choice = shape({ id, title: text });
export const schoolTypes = shape({ schoolTypes: listOf(shape({ title: text, subjects: listOf(choice) })) });
export const versions = shape({ version: listOf(choice) });
export const offeredBooks = shape({ textbook: listOf(choice) });

export const getTextbooks = async () => dataOf(textbookSet, await ask('user/getTextbookContent')).textbook;
export const getSchoolTypes = async () => dataOf(schoolTypes, await ask('system/getSchtSubjMap')).schoolTypes;
/**
 * The choice narrows step by step: a school type and subject give the versions, and with a version
 * added, `getOfferedBooks` gives the books.
 */
export const getVersions = async (schoolType: number, subject: ID) => dataOf(versions, await ask('system/getVersion', { schoolType, subject })).version;

export const getOfferedBooks = async (schoolTypeID: number, subjectID: ID, versionID: ID) =>
  dataOf(offeredBooks, await ask('system/getTextbook', { schoolTypeID, subjectID, versionID })).textbook;

/**
 * The parameter is spelled `textbookId` here but `textbookID` for removal.
 */
export const addTextbook = (textbookId: ID) => ask('user/setTextbook', { textbookId });
export const removeTextbook = (textbookID: ID) => ask('user/delTextbook', { textbookID });
