/*
 * Requests the user's textbooks, a textbook's chapters and a subject's knowledge points, and
 * converts the replies with the shapes declared here. Chapters and knowledge points share the
 * `Point` type, so `loadPlace` can handle either list alike.
 */
import {
  id,
  dataOf,
  flag,
  listOf,
  maybeId,
  maybeNumber,
  maybeText,
  number,
  shape,
  text,
  type Clean,
  type ID,
} from '@/core/requests';
import { askLibrary } from '@/features/school/textbooks/library';

const subject = shape({ id, title: text, icon: maybeText });
/**
 * The key is spelled `schoolTypeId` here but `schoolTypeID` in a textbook, so the two can't share
 * a field definition.
 */
const stage = shape({ schoolTypeId: number, schoolType: text, subject: listOf(subject) });
const textbook = shape({
  id,
  schoolTypeID: number,
  type: number,
  isSchool: flag,
  thumb: maybeText,
  version: text,
  subject: text,
  name: text,
  title: text,
  level: maybeNumber,
  versionID: maybeId,
  subjectID: maybeId,
});
export type ShelfBook = Clean<typeof textbook>;

/** The user's textbooks, and the subjects of every school stage. */
export const shelfReply = shape({ subjSchooltypeMap: listOf(stage), textbooks: listOf(textbook) });
export type Shelf = Clean<typeof shelfReply>;

const point = shape({ id, title: text, level: number });
export type Point = Clean<typeof point>;
export const bookChapters = shape({ chapter: listOf(point) });
const knowledgePoints = listOf(point);

/** The `type` of a textbook that the school has assigned. */
export const ofSchool = 2;

/**
 * An empty name falls back to the title too, because `||` is used and not `??`.
 */
export const bookName = ({ name, title }: ShelfBook) => name || title;

export const getShelf = async () => dataOf(shelfReply, await askLibrary('user/getTextbook'));

export const getChapters = async (textbookID: ID) =>
  dataOf(bookChapters, await askLibrary('user/getBookChapter', { _host: 'BV_HOST', textbookID })).chapter;

export async function getPoints(schoolTypeID: number | undefined, subjectID: ID) {
  const { data } = await askLibrary('resource/getKnowledge', { schoolTypeID, subjectID });
  // Compares the ids as numbers, since as text "10" would come before "9".
  return knowledgePoints(data).sort((one, other) => Number(one.id) - Number(other.id));
}
