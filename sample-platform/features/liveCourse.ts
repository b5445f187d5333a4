import type { courseComments, courseTasks, courseTeachers, liveCourse, LiveLessonWire, schedule, teacherProfile } from '@/features/liveCourse/api';
import { portraitOf, teacherWith } from '../school/people';
import type { School } from '../school/school';
import { at, hour, minute } from '../school/time';
import type { Reply, Routes } from '../types';

interface Lesson {
  id: number;
  name: string;
  chapter: string;
  teacher: number;
  start: number;
  isRecorded: boolean;
}

const chapters: Record<string, string[]> = {
  '第一讲 函数综合': ['一次函数与几何图形的综合', '反比例函数的面积问题', '二次函数的最值与应用'],
  '第二讲 几何证明': ['全等三角形中的辅助线：倍长中线与截长补短', '相似三角形的常见模型', '圆的切线证明'],
  '第三讲 压轴题突破': ['动点问题', '新定义阅读理解', '中考真题精讲'],
};

/** Days from today. The fifth is the next one, and begins soon. */
const days = [-12, -9, -5, -2, 0, 3, 7, 10, 14];
/** Long enough to have been watched after a few seconds. */
const recordingLength = 6;

const lessons = (): Lesson[] => Object.entries(chapters).flatMap(([chapter, names]) => names.map((name) => ({ chapter, name }))).map((lesson, index) => ({
  ...lesson, id: 700 + index, teacher: index % 3 === 1 ? 4002 : 4001, isRecorded: index !== 2,
  start: days[index] === 0 ? Date.now() + 25 * minute : at(days[index]!, '19:30'),
}));

const people = ['林晓梅', '郑海峰', '周建国', '赵德福', '一位名字特别长的八年级家长朋友', '孙女士', '吴先生', '何女士'];
const remarks = [
  '老师讲得很清楚，孩子愿意听。', '辅助线那一讲帮了大忙，期中考试正好考到。', '节奏稍快，好在可以看回放。', '内容不错，希望多一些练习。', '',
];

const course = (school: School) => school.feature('liveCourse', () => ({
  lessons: lessons(),
  watched: [700] as number[],
  doneTasks: [801, 802] as number[],
  comments: Array.from({ length: 23 }, (_, index) => ({
    name: people[index % people.length]!, createTime: at(-index - 1, '20:15'), star: [5, 5, 3, 4, 5, 2][index % 6]!, text: remarks[index % remarks.length]!,
  })),
}));

function lessonReply(school: School, { id, name, start, teacher, isRecorded, chapter }: Lesson): LiveLessonWire {
  const end = start + hour;
  const now = Date.now();
  const isOver = end < now;
  return {
    id, name, startTime: start, endTime: end, speaker: teacherWith(teacher).name, portrait: portraitOf(teacher),
    liveStatus: isOver ? 2 : start <= now ? 1 : start - now < hour ? 3 : 0,
    roomID: 90_000 + id, account: `room${id}`, password: 'live',
    review: isOver && isRecorded ? { url: '{origin}/files/lesson.mp4', thumb: '', duration: recordingLength } : null,
    finishStatus: Number(course(school).watched.includes(id)), courseName: '高考名师数学课程', parentName: chapter,
  };
}

const levels: ((star: number) => boolean)[] = [() => true, (star) => star >= 4, (star) => star === 3, (star) => star < 3];

const tasks = [
  { id: 801, name: '课前预习：一次函数', type: 26, url: '{origin}/files/lesson.mp4', duration: 10 },
  { id: 802, name: '课后测试', type: 7, aeid: 200_101, scoreRate: 85 },
  { id: 803, name: '辅助线的常见作法', type: 26, url: '{origin}/files/lesson.mp4', duration: 10 },
  { id: 804, name: '本讲导学案', type: 30, url: '{origin}/files/guide.docx' },
  { id: 805, name: '例题图形', type: 37, url: ['{origin}/files/figures/congruent.svg', '{origin}/files/figures/lesson.svg'] },
  { id: 806, name: '课后测试', type: 7 },
];

export const routes: Routes = {
  'selvo/liveCourse/getCourses': {
    for: 'anybody',
    answer({ school }): Reply<typeof liveCourse> {
      const all = course(school).lessons;
      const next = all.find(({ start }) => start + hour > Date.now());
      return {
        data: {
          courseInfo: { thumb: '{origin}/files/figures/lesson.svg', video: '{origin}/files/lesson.mp4' },
          upcoming: next && lessonReply(school, next),
          courseCatalog: Object.keys(chapters).map((name) => ({
            name, children: all.filter(({ chapter }) => chapter === name).map((lesson) => lessonReply(school, lesson)),
          })),
        },
      };
    },
  },
  'selvo/liveCourse/joinCourse': {
    for: 'anybody',
    answer({ school, params }) {
      if (params.courseCatalogID) course(school).watched.push(Number(params.courseCatalogID));
      return {};
    },
  },
  'selvo/liveCourse/getCourseTasks': {
    for: 'anybody',
    answer({ school }): Reply<typeof courseTasks> {
      const records = tasks.map((task) => ({ ...task, status: Number(course(school).doneTasks.includes(task.id)) }));
      return {
        data: {
          list: [
            { id: 1, name: '第一讲 函数综合', children: [{ id: 11, name: '一次函数', tasks: [{ name: '预习与测试', records: records.slice(0, 2) }] }] },
            {
              id: 2, name: '第二讲 几何证明',
              children: [{ id: 21, name: '全等三角形', tasks: [{ name: '学习资料', records: records.slice(2, 5) }, { name: '巩固', records: records.slice(5) }] }],
            },
          ],
        },
      };
    },
  },
  'selvo/liveCourse/finishTaskRecord': {
    for: 'anybody',
    answer({ school, params }) {
      course(school).doneTasks.push(Number(params.taskRecordID));
      return {};
    },
  },
  'selvo/liveCourse/getCourseTeachers': {
    for: 'anybody',
    answer: (): Reply<typeof courseTeachers> => ({
      data: {
        list: [
          { id: 4001, portrait: portraitOf(4001), name: teacherWith(4001).name, intro: '特级教师，二十年毕业班教学经验，擅长函数与几何综合' },
          { id: 4002, name: teacherWith(4002).name, intro: '' },
        ],
      },
    }),
  },
  'selvo/liveCourse/getCourseTeacherDetail': {
    for: 'anybody',
    answer({ school, params }): Reply<typeof teacherProfile> {
      const id = Number(params.id);
      const { name } = teacherWith(id);
      const courseCatalog = course(school).lessons.filter(({ teacher }) => teacher === id).map((lesson) => lessonReply(school, lesson));
      if (id !== 4001) return { data: { username: name, profession: '数学教师', courseCatalog } };
      return {
        data: {
          portrait: portraitOf(id), username: name, profession: '数学特级教师', labels: ['逻辑清晰', '耐心', '中考命题研究'],
          intro: '<p>从教二十年，<b>连续八年</b>带毕业班，善于把复杂的问题拆成孩子能走的小步。</p>',
          experience: '2006年至2015年 青禾实验学校\n2015年至今 青禾学习中心',
          achievement: '所带班级中考数学平均分连续五年居全区前三。', characteristic: '先画图，再动笔；每道题都问一句“还能怎么想”。',
          courseCatalog,
        },
      };
    },
  },
  'selvo/liveCourse/getCourseComments': {
    for: 'anybody',
    answer({ school, params }): Reply<typeof courseComments> {
      const { comments } = course(school);
      const [total, goodPraise, ordinaryPraise, badPraise] = levels.map((fits) => comments.filter(({ star }) => fits(star)).length);
      const start = Number(params.start);
      return {
        data: {
          survey: { total, goodPraise, ordinaryPraise, badPraise },
          list: comments.filter(({ star }) => levels[Number(params.praiseLevel)]!(star)).slice(start, start + Number(params.len)),
        },
      };
    },
  },
  'selvo/liveCourse/submitCourseComment': {
    for: 'anybody',
    answer({ school, params }) {
      const { star, text } = JSON.parse(params.data);
      course(school).comments.unshift({ name: '林晓梅', createTime: Date.now(), star, text });
      return {};
    },
  },
  'selvo/liveCourse/getMySchedule': {
    for: 'anybody',
    answer({ school, params }): Reply<typeof schedule> {
      const [begin, end] = [Number(params.beginTime), Number(params.endTime) + 24 * hour];
      return {
        data: {
          list: course(school).lessons.filter(({ start }) => start >= begin && start < end)
            .map((lesson) => ({ date: lesson.start, plans: [lessonReply(school, lesson)] })),
        },
      };
    },
  },
};
