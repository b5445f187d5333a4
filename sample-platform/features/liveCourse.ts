/*
 * Answers the live-course requests from data generated in memory: lessons, tasks, ratings of the
 * course and remarks on single lessons. `course` holds the state for a school, and the handlers
 * change its arrays in place, so a later request sees what an earlier one did. Lessons go out
 * through `lessonReply`, tasks through `recordsOf` and remarks through `remarkReply`, which add
 * the values that depend on the clock or the caller. Lesson ids tie the parts together: 700 and
 * 703 have tasks, and the generated remarks belong to 700.
 */
import type {
  courseComments,
  courseTasks,
  ownComment,
  courseTeachers,
  liveCourse,
  LiveLessonWire,
  schedule,
  teacherProfile,
} from '@/features/academy/liveCourse/api';
import type { likes, remarks, sentRemark, taskCount } from '@/features/academy/liveCourse/work/discussion';
import { testRecord, waitsForScores } from '../school/academyTests';
import { learningOf } from '../school/learning';
import { paperList, PaperKind } from '../school/paperList';
import { portraitOf, teacherWith } from '../school/people';
import type { School } from '../school/school';
import { pupilNo } from '../school/pupils';
import { at, hour, minute } from '../school/time';
import type { Call, Reply, Routes } from '../types';

interface Lesson {
  id: number;
  name: string;
  chapter: string;
  /**
   * Uid that `teacherWith` and `portraitOf` look up, and that the teacher profile filters lessons
   * by.
   */
  teacher: number;
  /**
   * Milliseconds since the epoch, so it can be compared with `Date.now()` directly.
   */
  start: number;
  /**
   * When false, `lessonReply` sends no key points and no review even after the lesson has ended.
   */
  isRecorded: boolean;
}

/**
 * The keys serve as chapter ids: `getCourses` groups lessons by comparing their `chapter` with
 * these strings. The nine names in order become lessons 700 to 708 and pair up with `days` by
 * position, so a new name also needs a new entry there.
 */
const chapters: Record<string, string[]> = {
  '第一讲 函数综合': ['一次函数与几何图形的综合', '反比例函数的面积问题', '二次函数的最值与应用'],
  '第二讲 几何证明': ['全等三角形中的辅助线：倍长中线与截长补短', '相似三角形的常见模型', '圆的切线证明'],
  '第三讲 压轴题突破': ['动点问题', '新定义阅读理解', '中考真题精讲'],
};

/** Each lesson's date in days from today. The fifth is the next lesson, and starts in 25 minutes. */
const days = [-12, -9, -5, -2, 0, 3, 7, 10, 14];
/** Length of a lesson's recording, in seconds. It is short, so that the lesson counts as watched after a few seconds. */
const recordingLength = 6;
/**
 * Task 806 borrows this paper's id so that `recordsOf` can find the child's own attempt at it. The
 * lookup runs when the module loads, so the paper list must contain a mock paper by then.
 */
const mockPaper = paperList.find(({ kind }) => kind === PaperKind.mock)!.paper;

/**
 * Numbers the lessons across chapters, so the fourth, which opens the second chapter, is 703. The
 * middle lesson of each chapter (701, 704, 707) goes to teacher 4002 and the others to 4001.
 * Lesson 702 has no recording. The start of the lesson with day 0 is taken from the clock when
 * this runs and then stays fixed, so it does not keep moving 25 minutes ahead.
 */
const lessons = (): Lesson[] =>
  Object.entries(chapters)
    .flatMap(([chapter, names]) => names.map((name) => ({ chapter, name })))
    .map((lesson, index) => ({
      ...lesson,
      id: 700 + index,
      teacher: index % 3 === 1 ? 4002 : 4001,
      isRecorded: index !== 2,
      start: days[index] === 0 ? Date.now() + 25 * minute : at(days[index]!, '19:30'),
    }));

/**
 * Names, opinions and stars repeat in cycles of eight, five and six, so the 23 generated comments
 * do not fall into one short repeating pattern.
 */
const people = ['林晓梅', '郑海峰', '周建国', '赵德福', '一位名字特别长的八年级家长朋友', '孙女士', '吴先生', '何女士'];
const opinions = [
  '老师讲得很清楚，孩子愿意听。',
  '辅助线那一讲帮了大忙，期中考试正好考到。',
  '节奏稍快，好在可以看回放。',
  '内容不错，希望多一些练习。',
  '',
];

/**
 * A rating of the whole course. Remarks on a single lesson are kept apart as `Said`.
 */
interface CourseComment {
  id: number;
  /** The author's uid, or 0 for a generated comment. */
  by: number;
  name: string;
  createTime: number;
  /**
   * Sorted into praise levels by `levels`: 4 and up, exactly 3, or below 3.
   */
  star: number;
  text: string;
}

interface Said {
  id: number;
  /**
   * Id of the lesson the remark belongs to. A reply carries it too, because the list route filters
   * on both `lesson` and `to`.
   */
  lesson: number;
  /** Id of the comment that this one replies to, or 0. */
  to: number;
  by: number;
  name: string;
  createTime: number;
  text: string;
  /**
   * Starting number of likes, which no handler changes. The number sent to the client is this plus
   * the length of `likedBy`.
   */
  likes: number;
  /**
   * Uids of callers who like the remark now. Keeping the uids rather than a counter is what lets
   * `appraise` undo a like and `remarkReply` tell whether the caller gave one.
   */
  likedBy: number[];
}

const questions = [
  '第二种辅助线是怎么想到的？',
  '老师，25分钟那一步没有看懂。',
  '例3可以用相似做吗？',
  '听懂了，谢谢老师！',
  '倍长中线终于会用了。',
  '有讲义可以下载吗？',
];

/** Generates pupils' comments on the first lesson, the latest first. */
const said = (): Said[] =>
  Array.from({ length: 15 }, (_, index) => ({
    id: 100 - index,
    lesson: 700,
    to: index > 11 ? 100 : 0,
    by: 0,
    name: pupilNo(index + 3)!.name,
    createTime: at(-index - 1, '21:05'),
    text: questions[index % questions.length]!,
    likes: (index * 5) % 4,
    likedBy: [],
  }));

/**
 * Returns the state that the handlers share. The generated entries have author 0, so `by ===
 * asker` picks out only what a caller has written. New comments and remarks are put at the front,
 * which keeps both lists latest first without sorting. `watched` and `doneTasks` may hold an id
 * twice, which changes nothing, since they are only tested with `includes`.
 */
const course = (school: School) =>
  school.feature('liveCourse', () => ({
    lessons: lessons(),
    watched: [700] as number[],
    doneTasks: [801, 802] as number[],
    remarks: said(),
    comments: Array.from(
      { length: 23 },
      (_, index): CourseComment => ({
        id: index + 1,
        by: 0,
        name: people[index % people.length]!,
        createTime: at(-index - 1, '20:15'),
        star: [5, 5, 3, 4, 5, 2][index % 6]!,
        text: opinions[index % opinions.length]!,
      }),
    ),
  }));

/**
 * Builds the reply from the clock at the time of the request, so a lesson moves from upcoming to
 * live to over without any stored status. The `{origin}` in the addresses is literal text, not a
 * template expression.
 */
function lessonReply(school: School, { id, name, start, teacher, isRecorded, chapter }: Lesson): LiveLessonWire {
  const end = start + hour;
  const now = Date.now();
  // A lesson lasts one hour. The `liveStatus` below tests the cases in order: 2 when over, 1 when
  // running, 3 when it starts in less than an hour, otherwise 0. A lesson 25 minutes away gets 3,
  // and one three days away gets 0.
  const isOver = end < now;
  return {
    id,
    name,
    startTime: start,
    endTime: end,
    speaker: teacherWith(teacher).name,
    portrait: portraitOf(teacher),
    liveStatus: isOver ? 2 : start <= now ? 1 : start - now < hour ? 3 : 0,
    roomID: 90_000 + id,
    account: `room${id}`,
    password: 'live',
    speakerID: teacher,
    taskNum: tasksOf(id).length,
    keyPoints:
      isOver && isRecorded
        ? [
            { name: '辅助线的<b>三种</b>作法', url: '{origin}/files/lesson.mp4', duration: 95 },
            { name: '易错点', url: '{origin}/files/lesson.mp4', duration: 130 },
          ]
        : [],
    review:
      isOver && isRecorded
        ? { id: 5000 + id, url: '{origin}/files/lesson.mp4', thumb: '', duration: recordingLength }
        : null,
    finishStatus: Number(course(school).watched.includes(id)),
    courseName: '高考名师数学课程',
    parentName: chapter,
  };
}

/**
 * Indexed by the request's `praiseLevel`: 0 everything, 1 good, 2 ordinary, 3 bad.
 * `getCourseComments` also destructures its counts in this order, so reordering the entries would
 * swap the totals. The 23 generated comments give 23, 16, 4 and 3.
 */
const levels: ((star: number) => boolean)[] = [
  () => true,
  (star) => star >= 4,
  (star) => star === 3,
  (star) => star < 3,
];

/**
 * `tasksOf` cuts this list by position: the first two tasks belong to lesson 700 and the rest to
 * 703. Inserting a task before 803 would therefore move tasks between lessons.
 */
const tasks: {
  id: number;
  name: string;
  type: number;
  url?: string | string[];
  duration?: number;
  aeid?: number;
  examID?: number;
  /**
   * Only the task with an `examID` has a test behind it.
   */
  scoreRate?: number;
}[] = [
  { id: 801, name: '课前预习：一次函数', type: 26, url: '{origin}/files/lesson.mp4', duration: 10 },
  { id: 802, name: '课后测试', type: 7, aeid: 200_101, scoreRate: 85 },
  { id: 803, name: '辅助线的常见作法', type: 26, url: '{origin}/files/lesson.mp4', duration: 10 },
  { id: 804, name: '本讲导学案', type: 30, url: '{origin}/files/guide.docx' },
  {
    id: 805,
    name: '例题图形',
    type: 37,
    url: ['{origin}/files/figures/congruent.svg', '{origin}/files/figures/lesson.svg'],
  },
  { id: 806, name: '课后测试', type: 7, examID: mockPaper.id },
];

/** Returns the tasks that follow a lesson. */
const tasksOf = (lesson: number) => ({ 700: tasks.slice(0, 2), 703: tasks.slice(2) })[lesson] ?? [];

/**
 * Adds the caller's progress to a lesson's tasks. A task whose paper the caller has submitted
 * counts as done and takes `aeid` and `scoreRate` from that attempt. Any other task, including an
 * exam not yet handed in, is done only if its id is in `doneTasks`.
 */
function recordsOf({ school, asker }: Call, lesson: number) {
  return tasksOf(lesson).map((task) => {
    const test = task.examID
      ? learningOf(school.learning, asker).papers.find(({ paper }) => paper.id === task.examID)
      : undefined;
    // Stays undefined for a task without a test, and the optional chaining below then sends it
    // down the same path as an unsubmitted one.
    const record = test && testRecord({ child: asker, test });
    if (record?.state !== 'submitted') return { ...task, status: Number(course(school).doneTasks.includes(task.id)) };
    return {
      ...task,
      status: 1,
      aeid: test!.aeid,
      scoreRate: test!.scoreRate,
      needToSelf: Number(waitsForScores(record)),
    };
  });
}

/**
 * Counts any status other than 0 as done. A lesson without tasks gives 0 of 0.
 */
const countOf = (records: { status: number }[]) => ({
  doTaskNum: records.filter(({ status }) => status).length,
  totalTaskNum: records.length,
});

/**
 * Replaces the internal fields with values for this caller: `by` becomes `isSelf` and `likedBy`
 * becomes `isHasAppraise`, so no uids of other users go out. `to` and `lesson` are unpacked only
 * to keep them out of the rest object.
 */
function remarkReply({ school, asker }: Call, { by, likes: number, likedBy, to: _, lesson: _lesson, ...said }: Said) {
  return {
    ...said,
    isSelf: Number(by === asker),
    isHasAppraise: Number(likedBy.includes(asker)),
    appraiseNum: number + likedBy.length,
    childCommentNum: course(school).remarks.filter(({ to }) => to === said.id).length,
  };
}

/**
 * Looks through parents and children only, so a caller who is neither, such as a teacher, gets the
 * general name.
 */
const nameOf = ({ school, asker }: Call) =>
  [...school.parents, ...school.children].find(({ uid }) => uid === asker)?.name ?? '一位同学';

/** Returns a live lesson that has a recording. A sample QR code opens it. */
export const recordedLesson = (school: School) => lessonReply(school, course(school).lessons[0]!);

export const routes: Routes = {
  'selvo/liveCourse/getCourses': {
    for: 'anybody',
    answer({ school }): Reply<typeof liveCourse> {
      const all = course(school).lessons;
      // Lessons are in order of date, so the first that has not ended is the nearest. A lesson in
      // progress still counts as upcoming until its hour is over. Once all have ended, `upcoming`
      // is undefined.
      const next = all.find(({ start }) => start + hour > Date.now());
      return {
        data: {
          courseInfo: { thumb: '{origin}/files/figures/lesson.svg', video: '{origin}/files/lesson.mp4' },
          upcoming: next && lessonReply(school, next),
          courseCatalog: Object.keys(chapters).map((name) => ({
            name,
            children: all.filter(({ chapter }) => chapter === name).map((lesson) => lessonReply(school, lesson)),
          })),
        },
      };
    },
  },
  'selvo/liveCourse/joinCourse': {
    for: 'anybody',
    answer({ school, params }) {
      // The threshold is half the recording expressed in milliseconds: 6 * 500 = 3000. A request
      // without `playTime` gives NaN, which fails the comparison, so joining alone does not mark
      // the lesson as watched.
      if (Number(params.playTime) >= recordingLength * 500) course(school).watched.push(Number(params.courseCatalogID));
      return {};
    },
  },
  'selvo/liveCourse/getCourseTasks': {
    for: 'anybody',
    answer(call): Reply<typeof courseTasks> {
      // Splits one lesson's tasks into named parts. Each range is spread into `slice`, so `[0]`
      // takes all of them, `[0, 3]` the first three and `[3]` the fourth onward. The counts cover
      // the whole lesson, whatever the parts show.
      const section = (id: number, name: string, parts: Record<string, [number, number?]>) => {
        const records = recordsOf(call, id);
        return {
          id,
          name,
          ...countOf(records),
          tasks: Object.entries(parts).map(([task, range]) => ({ name: task, records: records.slice(...range) })),
        };
      };
      // Sums the sections into a chapter status: 2 when all tasks are done, 1 when some are, 0
      // when none is. At the start, chapter 1 has 2 of 2 and gets 2.
      const chapter = (id: number, name: string, ...children: ReturnType<typeof section>[]) => {
        const done = children.reduce((sum, { doTaskNum }) => sum + doTaskNum, 0);
        const total = children.reduce((sum, { totalTaskNum }) => sum + totalTaskNum, 0);
        return { id, name, status: done === total ? 2 : Number(done > 0), children };
      };
      return {
        data: {
          list: [
            chapter(1, '第一讲 函数综合', section(700, '一次函数', { 预习与测试: [0] })),
            chapter(2, '第二讲 几何证明', section(703, '全等三角形', { 学习资料: [0, 3], 巩固: [3] })),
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
          {
            id: 4001,
            portrait: portraitOf(4001),
            name: teacherWith(4001).name,
            intro: '特级教师，二十年毕业班教学经验，擅长函数与几何综合',
          },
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
      const courseCatalog = course(school)
        .lessons.filter(({ teacher }) => teacher === id)
        .map((lesson) => lessonReply(school, lesson));
      // Only teacher 4001 has a full profile. Another teacher gets the short form, still with the
      // lessons filtered by uid.
      if (id !== 4001) return { data: { username: name, profession: '数学教师', courseCatalog } };
      return {
        data: {
          portrait: portraitOf(id),
          username: name,
          profession: '数学特级教师',
          labels: ['逻辑清晰', '耐心', '中考命题研究'],
          intro: '<p>从教二十年，<b>连续八年</b>带毕业班，善于把复杂的问题拆成孩子能走的小步。</p>',
          experience: '2006年至2015年 青禾实验学校\n2015年至今 青禾学习中心',
          achievement: '所带班级中考数学平均分连续五年居全区前三。',
          characteristic: '先画图，再动笔；每道题都问一句“还能怎么想”。',
          courseCatalog,
        },
      };
    },
  },
  'selvo/liveCourse/getCourseComments': {
    for: 'anybody',
    answer({ school, asker, params }): Reply<typeof courseComments> {
      const { comments } = course(school);
      // The survey counts all comments, whichever level the request asks for, so the totals stay
      // the same when the user switches filter.
      const [total, goodPraise, ordinaryPraise, badPraise] = levels.map(
        (fits) => comments.filter(({ star }) => fits(star)).length,
      );
      // An offset into the filtered list, because the slice comes after the filter.
      const start = Number(params.start);
      return {
        data: {
          survey: { total, goodPraise, ordinaryPraise, badPraise },
          list: comments
            .filter(({ star }) => levels[Number(params.praiseLevel)]!(star))
            .slice(start, start + Number(params.len))
            .map(({ by, ...one }) => ({ ...one, isSelf: Number(by === asker) })),
        },
      };
    },
  },
  'selvo/liveCourse/submitCourseComment': {
    for: 'anybody',
    // Serves two kinds of submission, told apart by the type of `params.data`. A JSON string is a
    // rating of the course and gets an empty reply. An object is a remark on a lesson, or a reply
    // to one when it has a `commentID`, and comes back formatted for display.
    answer(call): Reply<typeof sentRemark> {
      const { school, asker, params } = call;
      const { comments, remarks: all } = course(school);
      const own = { by: asker, name: nameOf(call), createTime: Date.now() };
      if (typeof params.data === 'string') {
        const { star, text } = JSON.parse(params.data);
        comments.unshift({ id: Date.now(), ...own, star, text });
        return {};
      }
      const { courseCatalogID, text, commentID } = params.data;
      const one = {
        id: Date.now(),
        lesson: Number(courseCatalogID),
        to: Number(commentID ?? 0),
        ...own,
        text,
        likes: 0,
        likedBy: [],
      };
      all.unshift(one);
      return { data: { comment: remarkReply(call, one) } };
    },
  },
  'selvo/liveCourse/getMyComment': {
    for: 'pupil',
    // Finds the caller's latest rating, since new ones go to the front, or sends null when there
    // is none.
    answer: ({ school, asker }): Reply<typeof ownComment> => ({
      data: { comment: course(school).comments.find(({ by }) => by === asker) ?? null },
    }),
  },
  'selvo/liveCourse/editComment': {
    for: 'pupil',
    answer({ school, asker, params }) {
      const { id, star, text } = JSON.parse(params.data);
      // Matches the author as well as the id, so a caller can edit only their own comment. Date
      // and position stay as they were, because only `star` and `text` are overwritten.
      const own = course(school).comments.find((one) => one.id === Number(id) && one.by === asker);
      if (own) Object.assign(own, { star, text });
      return own ? {} : { status: 1, msg: '评价不存在' };
    },
  },
  'selvo/liveCourse/getTaskNumByCatalogID': {
    for: 'pupil',
    answer(call): Reply<typeof taskCount> {
      const { doTaskNum: done, totalTaskNum: total } = countOf(recordsOf(call, Number(call.params.catalogID)));
      return { data: { done, total } };
    },
  },
  'selvo/liveCourse/getCourseCatalogComments': {
    for: 'pupil',
    answer(call): Reply<typeof remarks> {
      // Without a `commentID` this lists top-level remarks, whose `to` is 0. For lesson 700 the
      // generated data gives 12 of those, and 3 replies when `commentID` is 100. `total` is
      // counted before the slice.
      const { courseCatalogID, commentID = 0, start, len } = call.params;
      const found = course(call.school).remarks.filter(
        ({ lesson, to }) => lesson === Number(courseCatalogID) && to === Number(commentID),
      );
      return {
        data: {
          total: found.length,
          list: found.slice(Number(start), Number(start) + Number(len)).map((one) => remarkReply(call, one)),
        },
      };
    },
  },
  'selvo/liveCourse/appraise': {
    for: 'pupil',
    answer(call): Reply<typeof likes> {
      const one = course(call.school).remarks.find(({ id }) => id === Number(call.params.commentID));
      if (!one) return { status: 1, msg: '评论已被删除' };
      // Each call flips the caller's like. A remark with one starting like goes to 2 on the first
      // call and back to 1 on the second.
      const isLiked = one.likedBy.includes(call.asker);
      one.likedBy = isLiked ? one.likedBy.filter((uid) => uid !== call.asker) : [...one.likedBy, call.asker];
      return { data: { appraiseNum: one.likes + one.likedBy.length } };
    },
  },
  'selvo/liveCourse/removeComment': {
    for: 'pupil',
    answer({ school, asker, params }) {
      const all = course(school).remarks;
      // Someone else's remark gives the same answer as one that does not exist.
      const place = all.findIndex(({ id, by }) => id === Number(params.commentID) && by === asker);
      if (place < 0) return { status: 1, msg: '评论已被删除' };
      all.splice(place, 1);
      return {};
    },
  },
  'selvo/liveCourse/getMySchedule': {
    for: 'anybody',
    answer({ school, params }): Reply<typeof schedule> {
      // A day is added to `endTime`, so lessons during the 24 hours after it are still included.
      // The range is half-open: a lesson starting exactly at `end` is left out.
      const [begin, end] = [Number(params.beginTime), Number(params.endTime) + 24 * hour];
      return {
        data: {
          list: course(school)
            .lessons.filter(({ start }) => start >= begin && start < end)
            .map((lesson) => ({ date: lesson.start, plans: [lessonReply(school, lesson)] })),
        },
      };
    },
  },
};
