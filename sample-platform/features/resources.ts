/*
 * Answers the calls about courses, favourites and play records, and serves a few HTML and SVG
 * pages that the app opens as outside pages. The course list is built once, when the module loads,
 * and the chapters come from `lectures`, whichever course is asked for. The state that changes
 * here is the favourites on the school's teaching shelf: one route replaces the asker's list, and
 * the course list reads it to set a flag. The pages form an Express router of their own and do not
 * go through `routes`.
 */
import type { famousTeacherCourse, topicCourse } from '@/kits/resources/courses';
import express from 'express';
import type { courses, schoolTypes } from '@/apps/marevo/famousTeachers/api';
import { subjects, subjectsOfSchool } from '../school/subjects';
import { keyOf, teachingShelf } from '../school/teachingResources';
import type { Call, Reply, Routes } from '../types';

const section = (id: number, title: string, origin: string) => ({
  id,
  typeID: 25,
  title,
  url: `${origin}/files/lesson.mp4`,
});

/**
 * Section ids run from 1 to 6 across the chapters, so a new lesson needs an id that no other
 * chapter uses. Titles can hold HTML for italics and superscripts, so they must be shown as HTML.
 * Two routes send `lessons` under different names, `subSections` and `weike`.
 */
const lectures = ({ origin }: Pick<Call, 'origin'>) => [
  {
    title: '二次函数的图象',
    lessons: [section(1, '从 <i>y</i> = <i>x</i><sup>2</sup> 开始', origin), section(2, '开口方向与大小', origin)],
  },
  {
    title: '对称轴与顶点',
    lessons: [
      section(3, '怎样找对称轴', origin),
      section(4, '配方法求顶点坐标', origin),
      section(5, '练习讲评', origin),
    ],
  },
  { title: '二次函数与一元二次方程', lessons: [section(6, '图象与 <i>x</i> 轴的交点', origin)] },
];

/** Returns the caller's favourite resources. Each entry is the resource's type and id, such as "85-600". */
const favourites = ({ school, asker }: Call) => (teachingShelf(school).favourites[asker] ??= []);

/** Courses of well-known teachers, each for one school stage and subject. */
const famousCourses = [
  '二次函数',
  '文言文阅读',
  '英语完形填空',
  '电路与欧姆定律',
  '几何证明',
  '记叙文写作',
  '函数的单调性',
  '时态与语态',
].flatMap((topic, index) =>
  [
    ['精讲', 2],
    ['真题训练', 3],
  ].map(([kind, stage], place) => ({
    id: 600 + index * 2 + place,
    title: `名师讲${topic}·${kind}`,
    stage: Number(stage),
    subject: [2, 1, 3, 4][index % 4]!,
    weikeNum: 6,
    playNum: 3260 - index * 211,
  })),
);

/** Id of the course that an external platform plays. */
const outsideCourse = 615;

/** Routes for teaching resources: courses, favourites and play counts. */
export const routes: Routes = {
  'dsapi/resource/favorite': {
    on: 'classroom',
    for: ['pupil', 'teacher'],
    answer(call) {
      const { type, id, action } = call.params;
      const key = keyOf({ type, id });
      // Taking the key out first means that adding a favourite again moves it to the front instead
      // of listing it twice, and that removing an absent one changes nothing.
      const others = favourites(call).filter((one) => one !== key);
      teachingShelf(call.school).favourites[call.asker] = action === '1' ? [key, ...others] : others;
      return { msg: action === '1' ? '收藏成功' : '已取消收藏' };
    },
  },
  'dsapi/resource/savePlayRecord': { on: 'classroom', for: 'pupil', answer: () => ({}) },
  'system/system/getSchtSubjMap': {
    on: 'classroom',
    for: 'pupil',
    answer: (): Reply<typeof schoolTypes> => ({
      data: {
        schoolTypes: [1, 2, 3].map((id) => ({
          id,
          subjects: subjectsOfSchool[id]!.map((subject) => ({ id: subject, title: subjects[subject] })),
        })),
      },
    }),
  },
  'repositories/TrevinCourse/coursesList': {
    on: 'classroom',
    for: 'pupil',
    answer(call): Reply<typeof courses> {
      const { start, len, schTypeID, subjectID, keyword = '' } = call.params;
      // An empty or missing stage or subject skips that test, and the default keyword matches
      // every title. For example, `schTypeID` 2 with `subjectID` 3 finds courses 604 and 612:
      // topics 2 and 6 have subject 3, and the first kind of each has stage 2.
      const found = famousCourses.filter(
        ({ title, stage, subject }) =>
          title.includes(keyword) &&
          (!schTypeID || stage === Number(schTypeID)) &&
          (!subjectID || subject === Number(subjectID)),
      );
      return {
        data: {
          list: found.slice(Number(start), Number(start) + Number(len)).map(({ id, title, weikeNum, playNum }) => ({
            id,
            type: 85,
            title,
            weikeNum,
            playNum,
            thumb: '{origin}/files/figures/lesson.svg',
            isfavorite: Number(favourites(call).includes(`85-${id}`)),
            ...(id === outsideCourse && {
              swlid: 88,
              host: `${call.origin.replace('127.0.0.1', 'localhost')}/share-player`,
              uname: '陈宇航',
            }),
          })),
        },
      };
    },
  },
  'repositories/TrevinCourse/getCourseWeikes': {
    on: 'classroom',
    for: 'pupil',
    answer: (call): Reply<typeof famousTeacherCourse> => ({
      data: lectures(call).map(({ title, lessons }) => ({ title, subSections: lessons })),
    }),
  },
  'dsapi/resource/getCourse': {
    on: 'classroom',
    for: ['pupil', 'teacher'],
    answer: (call): Reply<typeof topicCourse> => ({
      data: {
        course: {
          list: Number(call.params.courseId)
            ? lectures(call).map(({ title, lessons }) => ({ title, weike: lessons }))
            : [],
        },
      },
    }),
  },
};

export const htmlPage = (body: string) => `<!doctype html><html lang="zh-CN"><meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<style>body { margin: 0; font: 16px/1.7 system-ui, sans-serif; color: #333; background: #eef1f5 }
article { margin: 12px; padding: 24px 20px; background: #fff; box-shadow: 0 1px 4px #0002 } video { width: 100% }</style>${body}</html>`;

/** Stand-ins for the external pages that the app shows, such as the office document viewer and a lesson player. */
export const outsidePages = express
  .Router()
  .get(['/op/embed.aspx', '/op/view.aspx'], (request, response) => {
    // Decoding comes after the split, so that a slash that is still encoded stays part of the
    // name, and before the replacement, so that encoded angle brackets are removed too.
    const name = decodeURIComponent(String(request.query.src).split('/').at(-1) ?? '').replace(/[<>&]/g, '');
    response.send(
      htmlPage(`<article><h2>勾股定理 导学案</h2><p>一、学习目标：理解勾股定理，会用它求直角三角形的边长。</p>
<p>二、自主学习：阅读课本第 22 至 24 页，完成下面的填空。</p><p>三、合作探究：用四个全等的直角三角形拼一拼。</p><small>${name}</small></article>`),
    );
  })
  .get('/textbook-page/:number', (request, response) => {
    const title = String(request.query.title).replace(/[<>&]/g, '');
    // The bars imitate lines of text, 28 units apart from y 150 to y 514, which leaves room for
    // the page number at 560. Bars 4 and 9 are shorter, like the end of a paragraph.
    const lines = Array.from(
      { length: 14 },
      (_, line) =>
        `<rect x="40" y="${150 + line * 28}" width="${line % 5 === 4 ? 180 : 320}" height="8" rx="4" fill="#dde3d8"/>`,
    ).join('');
    response
      .type('svg')
      .send(`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 400 580" width="800" height="1160"><rect width="400" height="580" fill="#fffdf7"/>
<text x="40" y="90" font-size="24" font-family="sans-serif" fill="#2f7d18">${title}</text>${lines}<text x="200" y="560" font-size="14" text-anchor="middle" fill="#777">${request.params.number}</text></svg>`);
  })
  .get('/growth-club', (_request, response) => {
    response.send(
      htmlPage(
        '<article><h2>成长会</h2><p>本周话题：怎样和孩子聊学校里的事？</p><p>家长沙龙：周六上午 9:30，青禾实验学校报告厅。</p></article>',
      ),
    );
  })
  .get('/share-player', (_request, response) => {
    // Browsers tend to block autoplay with sound, so without `muted` the video might not start by
    // itself.
    response.send(htmlPage('<video src="/files/lesson.mp4" controls autoplay muted></video>'));
  });
