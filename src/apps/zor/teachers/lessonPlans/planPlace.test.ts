import { expect, it } from 'vitest';
import type { Textbook } from '@/features/school/textbooks/api';
import { placeOf } from './planPlace';

const book = (id: number, title: string, subject = '数学') =>
  ({
    id,
    title,
    subject,
    version: '人教版',
    tag: [
      { id: id * 10 + 1, title: '三角形', level: 2 },
      { id: id * 10 + 2, title: '复习', level: 3 },
    ],
  }) as Textbook;
const books = [book(1, '八年级上册'), book(2, '八年级下册'), book(3, '八年级上册', '物理')];

it.each([
  ['物理', ['三角形'], { textbookID: 3, tagID: 31 }],
  ['数学', ['八年级下册', '复习'], { textbookID: 2, tagID: 22 }],
  ['数学', ['复习'], undefined],
  ['化学', ['复习'], undefined],
])('looks up the textbook and chapter for the subject %s and the titles %j', (subject, path, place) => {
  expect(
    placeOf({ subject, version: '人教版', tags: path.map((title, level) => ({ id: undefined, level, title })) }, books),
  ).toEqual(place);
});
