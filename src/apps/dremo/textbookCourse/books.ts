import { dataOf, id, listOf, requestSV, sameId, shape, text, type Clean, type ID } from '@/core/requests';
import { stageNames } from '@/kits/people/schooling/stages';
import { pupil } from '@/kits/pupil';
import { getCourses, isBought } from './api';

export const bookList = shape({
  list: listOf(shape({ id, name: text, subjectName: text, versionName: text, cover: text, schoolTypeName: text })),
});
type Textbook = Clean<typeof bookList>['list'][number];

export const bookName = ({ subjectName, versionName, name }: Textbook) => `${subjectName} ${versionName} ${name}`;

export const ownStage = () => stageNames[pupil.record?.schoolTypeID ?? 0];

/** Loads the textbooks of the pupil's school stage. Each has flags for whether the pupil has added it as a course and has bought it. */
export async function getBooks() {
  const [reply, courses] = await Promise.all([
    requestSV.jsonp('default/textBooks', { _host: 'SVWEB_HOST' }),
    // If the courses fail to load, still list the books, as neither added nor bought.
    getCourses().catch(() => []),
  ]);
  return dataOf(bookList, reply)
    .list.filter(({ schoolTypeName }) => schoolTypeName === ownStage())
    .map((book) => {
      const course = courses.find(({ textBookID }) => sameId(textBookID, book.id));
      return { ...book, isAdded: Boolean(course), isBought: Boolean(course && isBought(course)) };
    });
}
export type CourseBook = Awaited<ReturnType<typeof getBooks>>[number];

const added = shape({ teachCourseID: id });

/** Makes a textbook one of the pupil's courses; resolves with the course's id. */
export const addCourse = async (textBookID: ID) =>
  added(await requestSV.jsonp('default/addTeachCourse', { _host: 'SVWEB_HOST', textBookID })).teachCourseID;
