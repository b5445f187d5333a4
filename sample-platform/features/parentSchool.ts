/*
 * Serves made-up content for parents, such as articles, books, courses and live lessons, from
 * lists held in memory. A request names an action, whose entry in `answers` picks or pages rows
 * from those lists; the router then turns the result into JSON, fills in the server's address and
 * wraps it in a callback if one was given. The lists refer to each other by id, and each has its
 * own range, so renumbering one means adjusting the others.
 */
import express, { type Response } from 'express';
import { markRefused } from '../refusal';
import { at, day, hour } from '../school/time';
import { formatDate } from '@/core/text/time';
import { htmlPage } from './resources';

/** This file simulates the parent school: a partner's content service, with its own URLs and reply format. */

const picture = (index: number) => `{origin}/files/album/${['picnic', 'prize', 'relay', 'football'][index % 4]}.svg`;
/**
 * `{origin}` is a placeholder that the router replaces in the finished reply, because the address
 * isn't known when these lists are built.
 */
const media = '{origin}/files/lesson/index.m3u8';

const chapters = [
  '听见孩子的情绪',
  '先连接，再纠正',
  '写作业这件小事',
  '手机放在哪里',
  '考试以后说什么',
  '给孩子留一点空白',
].map((title, index) => ({ id: 500 + index, title }));

/**
 * The books at places 1, 5 and 9 cost 18 and the others nothing, so both cases occur.
 * `newest_chapter` is an array with one chapter.
 */
const books = [
  '和孩子一起慢慢长大',
  '青春期的悄悄话',
  '写给初中生父母的七封信',
  '家庭会议怎么开',
  '好习惯养成手记',
  '亲子沟通的五十个场景',
  '陪伴的力量',
  '学会放手',
  '从厌学到乐学',
  '父母的情绪课',
  '爱的边界',
  '一起读书吧',
].map((title, index) => ({
  id: 100 + index,
  title,
  img: picture(index),
  subtitle: '给忙碌父母的家庭教育读本',
  author: '青禾家庭教育研究室',
  prices: index % 4 === 1 ? 18 : 0,
  content: '<p>每天读十分钟，把书里的<b>一个小办法</b>用在今晚的餐桌上。</p>',
  newest_chapter: chapters.slice(-1),
}));

const articles = [
  '孩子说“随便”的时候，他在想什么',
  '期末前两周，家长少说这三句话',
  '手机约定怎么谈才不吵架',
  '睡够九小时，比多刷一张卷子有用',
  '爸爸参与的家庭，孩子更敢尝试',
  '写作业拖拉，先看看书桌',
  '和老师沟通的五个好时机',
  '考砸那天，晚饭怎么吃',
  '青春期的门，敲三下再进',
  '寒假计划：留白比排满更难',
].map((title, index) => ({ id: 400 + index, title }));

/**
 * `url` holds an id, not an address: for type 1 that of an article, for type 2 that of a course.
 * 400 is the first article, 202 and 209 are courses of fitting titles.
 */
const banners = [
  { title: '寒假里的亲子阅读', img: picture(0), type_id: 1, url: 400 },
  { title: '考前怎样帮孩子减压', img: picture(3), type_id: 2, url: 202 },
  { title: '每天运动十分钟', img: picture(2), type_id: 2, url: 209 },
];

/**
 * Ids run from 30 to 32; `expert` in the courses points to them.
 */
const experts = [
  ['沈若兰', '儿童心理咨询师'],
  ['方启明', '家庭教育指导师'],
  ['陆文清', '中学德育特级教师'],
].map(([name, subtitle], index) => ({
  id: 30 + index,
  name,
  subtitle,
  img: `{origin}/portraits/${4001 + (index % 2)}.svg`,
  body: `<p>${name}，${subtitle}，从事家庭教育工作十八年，陪伴过三千多个家庭走出亲子沟通的困境。</p><p>她相信每个孩子都想变好，只是有时候不知道怎么开口。</p>`,
}));

const stories = [
  '小刺猬的生日',
  '会发光的种子',
  '月亮上的邮局',
  '慢慢来的小蜗牛',
  '奶奶的针线盒',
  '大树和风',
  '最后一块拼图',
  '雨天的朋友',
  '灯塔守夜人',
  '海边的信',
  '第一次登台',
].map((title, index) => ({
  id: 60 + index,
  title,
  audio_url: '{origin}/files/voice.mp3',
  addtime_str: formatDate(at(-index * 7 - 2), 'yyyy-MM-dd'),
  len: 5 + index,
  body: '一个适合睡前听的故事。听完以后，可以问问孩子：如果是你，你会怎么做？',
}));

const clock = (time: number) => formatDate(time, 'yyyy-MM-dd hh:mm:ss');

/**
 * Some rows differ on purpose of position: the fourth course has no video and the fifth has status
 * 1. Category and expert both follow the index modulo 3, so they match the three categories and
 * the three experts.
 */
const courses = [
  '如何陪孩子写作业',
  '青春期沟通的三个关键',
  '考前怎样帮孩子减压',
  '手机管理：约定比没收有用',
  '二孩家庭的平衡',
  '让孩子爱上阅读',
  '时间管理从早晨开始',
  '面对叛逆先做什么',
  '好好说再见：升学适应',
  '亲子运动十分钟',
  '零花钱里的财商课',
].map((title, index) => ({
  id: 200 + index,
  title,
  img: picture(index),
  video: index === 3 ? '' : media,
  status: index === 4 ? 1 : 2,
  head_teacher_name: experts[index % 3]!.name,
  body: '三个真实的家庭故事，三个今晚就能用的办法。',
  category: index % 3,
  expert: 30 + (index % 3),
}));

/**
 * A function, so that the times move with the clock at each request. The first lesson began half
 * an hour ago and runs for another hour, the second starts in two days, and the last two are over.
 * Each copies a course but has an id from 300 up; all but the last offer two video addresses,
 * joined by a comma.
 */
const lives = () =>
  [-hour / 2, 2 * day, -3 * day, -9 * day].map((fromNow, index) => ({
    ...courses[index]!,
    id: 300 + index,
    title: `直播：${courses[index]!.title}`,
    video: index === 3 ? '' : `${media},${media}?backup`,
    start_time: clock(Date.now() + fromNow),
    end_time: clock(Date.now() + fromNow + 1.5 * hour),
  }));

type Query = Record<string, string>;
/**
 * `offset` is a page number counted from 1, not a number of rows: page 2 with 5 rows starts at row
 * 5. If either value is missing, the page is empty.
 */
const pageOf = (all: object[], { offset, showNum }: Query) => {
  const start = (Number(offset) - 1) * Number(showNum);
  return { error: 0, friendPager: { datas: all.slice(start, start + Number(showNum)) } };
};
/**
 * Returns an array even for a single row; callers that need the row itself take the first and fall
 * back to an empty object.
 */
const withID = <Row extends { id: number }>(all: Row[], { id }: Query) => all.filter((one) => one.id === Number(id));

/**
 * The keys are the last part of the URL, so adding an entry adds a page to the service.
 */
const answers: Record<string, (query: Query) => unknown> = {
  slider_list: () => banners,
  get_article: (query) => pageOf(articles, query),
  get_books_list: (query) => pageOf(books, query),
  get_book_detail: (query) => withID(books, query),
  get_books_chapter_list: (query) => pageOf(chapters, query),
  get_expert: (query) => pageOf(experts, query),
  get_audio: (query) => pageOf(stories, query),
  get_audio_detail: (query) => withID(stories, query)[0] ?? {},
  course_category: () => ['亲子沟通', '学习习惯', '身心健康'].map((name, id) => ({ id, name })),
  get_course: (query) => pageOf(courses, query),
  get_category_course: (query) =>
    pageOf(
      courses.filter(({ category }) => category === Number(query.category_id)),
      query,
    ),
  get_head_teacher_course: (query) =>
    pageOf(
      courses.filter(({ expert }) => expert === Number(query.head_teacher_id)),
      query,
    ),
  // The list is copied first because `reverse` works in place and would turn the shared courses
  // around for later requests.
  get_sort_course: (query) => pageOf(query.sort === '2' ? [...courses].reverse() : courses, query),
  // A search without a key matches every course, as each title includes the empty text.
  get_search_course: (query) =>
    pageOf(
      courses.filter(({ title }) => title.includes(query.key ?? '')),
      query,
    ),
  get_live_course: (query) => pageOf(lives(), query),
  // Courses and live lessons can be searched together because their ids, from 200 and from 300,
  // don't overlap.
  get_course_detail: (query) => withID([...courses, ...lives()], query)[0] ?? {},
};

/**
 * What the router needs from its host. When `misbehave` resolves to true, the router sends nothing
 * more.
 */
interface Platform {
  origin: () => string;
  misbehave: (route: string, response: Response) => Promise<boolean>;
}

/**
 * The two HTML pages are registered before `:action`, which would otherwise catch their paths and
 * answer 404, as `answers` has no such entries.
 */
export const parentSchool = ({ origin, misbehave }: Platform) =>
  express
    .Router()
    .get(['/homecloud/article_detail', '/homecloud/get_books_chapter_detail'], (_request, response) => {
      response.send(
        htmlPage(
          '<article><h2>听见孩子的情绪</h2><p>孩子放学回家把书包一扔，我们的第一句话往往是“作业多不多”。</p><p>不妨换一句：“今天有什么想说的吗？”</p></article>',
        ),
      );
    })
    .get('/homecloud/:action', async (request, response) => {
      const { action } = request.params;
      const answer = answers[action];
      if (!answer)
        return void response.status(404).send(markRefused(response, `no such page of the parent school: ${action}`));
      // Set before `misbehave` gets the response, so the header is already there whatever that
      // call does with it.
      response.set('Access-Control-Allow-Origin', '*');
      if (await misbehave(`homecloud/${action}`, response)) return;
      // `callback` is separated here so that the answers see only their own parameters.
      const { callback, ...query } = request.query as Query;
      // Replacing in the finished text reaches the placeholder in every field, however deeply
      // nested.
      const reply = JSON.stringify(answer(query)).replaceAll('{origin}', origin());
      // With a callback, the reply is a script that calls it with the data. Characters other than
      // letters, digits, `_`, `$` and dots are dropped from its name: 'cb-1' becomes 'cb1'.
      response.type('js').send(callback ? `${callback.replace(/[^\w$.]/g, '')}(${reply})` : reply);
    });
