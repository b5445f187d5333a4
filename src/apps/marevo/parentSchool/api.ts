import {
  id,
  listOf,
  maybeText,
  number,
  RequestFailure,
  requestSD,
  shape,
  text,
  type Clean,
  type ID,
  type Shape,
} from '@/core/requests';
import { deviceStore } from '@/core/storage';

const chapter = shape({ id, title: text });
const article = shape({ id, title: text });
const banner = shape({ img: maybeText, title: text, type_id: number, url: text });
export type Banner = Clean<typeof banner>;
const book = shape({
  id,
  img: maybeText,
  title: text,
  subtitle: text,
  author: text,
  prices: number,
  content: text,
  newest_chapter: listOf(chapter),
});
const expert = shape({ id, img: maybeText, name: text, subtitle: text, body: text });
export type Expert = Clean<typeof expert>;
const story = shape({ id, title: text, audio_url: text, addtime_str: text, len: number, body: text });
export type Story = Clean<typeof story>;
const course = shape({
  id,
  img: maybeText,
  title: text,
  video: text,
  status: number,
  head_teacher_name: text,
  body: text,
  start_time: text,
  end_time: text,
});
export type Course = Clean<typeof course>;
const choice = shape({ id, name: text });

/** The partner's reply format for one page of a list. */
const pager = <Row>(row: Shape<Row>) => shape({ friendPager: shape({ datas: listOf(row) }) });

/** Creates a function that loads one page of a list. */
const listed =
  <Row>(route: string, row: Shape<Row>) =>
  async (params: object, start: number, showNum: number): Promise<Row[]> =>
    pager(row)(await requestSD.jsonp(route, { ...params, offset: start / showNum + 1, showNum })).friendPager.datas;

const articles = listed('get_article', article);
const books = listed('get_books_list', book);
const chapters = listed('get_books_chapter_list', chapter);
const experts = listed('get_expert', expert);
const stories = listed('get_audio', story);
const lives = listed('get_live_course', course);

export const getBanners = async () => listOf(banner)(await requestSD.jsonp('slider_list'));
export const getArticles = (length: number) => articles({}, 0, length);
export const getBooks = (start: number, length: number) => books({}, start, length);
export const getChapters = (bookID: ID, start: number, length: number) =>
  chapters({ category_id: bookID }, start, length);
export const getStories = (start: number, length: number) => stories({}, start, length);
export const getLives = (start: number, length: number) => lives({}, start, length);

export const getBook = async (bookID: ID) => listOf(book)(await requestSD.jsonp('get_book_detail', { id: bookID }))[0];
export const getStory = async (storyID: ID) => story(await requestSD.jsonp('get_audio_detail', { id: storyID }));

/** Cache of the listed experts for the detail screen, because the partner has no route for a single expert. */
const cachedExperts = deviceStore<Expert>('parentSchoolExperts', { isCache: true });

export async function getExperts(start: number, length: number) {
  const expertPage = await experts({}, start, length);
  await Promise.all(expertPage.map((one) => cachedExperts.set(one.id, one)));
  return expertPage;
}
export const getExpert = (expertID: ID) => cachedExperts.get(expertID);

/** The filters of the course list. */
export type Selection =
  | { route: 'get_course'; grade_id?: ID }
  | { route: 'get_category_course'; category_id: ID }
  | { route: 'get_head_teacher_course'; head_teacher_id: ID }
  | { route: 'get_sort_course'; sort: number }
  | { route: 'get_search_course'; key: string };

export const getCourses = ({ route, ...params }: Selection, start: number, length: number) =>
  listed(route, course)(params, start, length);

export const getCategories = async () =>
  listOf(choice)(await requestSD.jsonp('course_category', { offset: 1, showNum: 100 }));
export const getCourseExperts = () => listed('get_expert', choice)({}, 0, 100);

/**
 * Loads a course. The course's own `status` field makes a successful reply look like a
 * rejection. So a rejection without an error message is treated as success.
 */
export async function getCourse(courseID: ID) {
  const reply = await requestSD.jsonp('get_course_detail', { id: courseID }).catch((error) => {
    if (error instanceof RequestFailure && error.kind === 'reply' && !error.msg) return error.reply;
    throw error;
  });
  return course(reply);
}
