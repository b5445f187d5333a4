/*
 * Supplies the school's homework and works out how far each pupil has got with it. Homework is
 * either derived from a lesson or taken from a set of examples dated around today, in the same
 * shape. Queries filter school.homework by the pupil's classes and count the finished items. An
 * item with a sitting gets its state from the answer records, any other from a Progress object in
 * school.progress. That object is created on first request from the due date and the unfinished
 * table, and is reused afterwards.
 */
import { recordOf, Scene, type Sitting } from './answers';
import { classesOf, classWith, type SchoolClass } from './classes';
import type { Lesson } from './lessons';
import { paper, practise, reviewPaper, type Paper } from './papers';
import { pupilWith } from './pupils';
import type { School } from './school';
import type { SubjectID } from './subjects';
import { at, chance, day, hour } from './time';

/** A text or media file within an offline task, a pupil's answer to it, or the teacher's comment. */
interface TaskEntry {
  /** 1 text, 2 picture, 3 voice, 4 video. */
  type: 1 | 2 | 3 | 4;
  value: string;
  /** Length of a voice or video recording, in seconds. */
  duration?: number;
  thumb?: string;
  url?: string;
}

/** Kinds of homework items, as the platform numbers them. A `task` is done away from the phone; a `text` is only read. */
export const enum ItemKind {
  text = 0,
  audio = 2,
  paper = 7,
  slides = 18,
  video = 25,
  lecture = 26,
  guide = 30,
  pictures = 37,
  practice = 91,
  task = 9997,
}

export interface HomeworkItem {
  id: number;
  kind: ItemKind;
  title: string;
  /** URL of a video, audio file, image or document. */
  url?: string;
  thumb?: string;
  /** File size, in kB. */
  size?: number;
  text?: string;
  /**
   * Decides where the item's state is read: with a sitting the answer records count, without one
   * the stored progress does.
   */
  sitting?: Sitting;
  /** For papers: URL of a printable answer sheet. */
  answerSheet?: string;
  isSubmittedOnce?: boolean;
  /** True if pupils may see each other's answers. */
  isShared?: boolean;
  task?: TaskEntry[];
  /** For tasks: true if the pupil must send an answer, not just mark the task as done. */
  wantsAnswer?: boolean;
  /** For online lessons: the platform's code for the lesson section that the item belongs to. */
  group?: number;
}

/**
 * given and due are in milliseconds, comparable with Date.now(). A pupil who is not listed in
 * unfinished starts with every item done, apart from papers, whose state comes from their
 * sittings. The table is read only when the pupil's progress is created, so later edits to it do
 * not reach progress already stored.
 */
export interface Homework {
  id: number;
  classID: number;
  subject: SubjectID;
  teacher: number;
  kind: 'preview' | 'afterClass' | 'online';
  title: string;
  description: string;
  given: number;
  due: number;
  wantsSignature?: boolean;
  items: HomeworkItem[];
  /** The pupils who have not finished, by uid. `started` means that the first item is done. */
  unfinished?: Record<number, 'new' | 'started'>;
}

/**
 * Papers get an entry too, but the queries below ignore it and ask the sitting instead. Setting
 * isDone here therefore finishes other items, not a paper.
 */
interface ItemProgress {
  isDone: boolean;
  submitted?: number;
  answer?: TaskEntry[];
  /** The teacher's grade: 100, 90, 80, 70 or 60. Absent until the item is graded. */
  grade?: number;
  comment?: TaskEntry[];
  marked?: number;
}

/** A pupil's progress in a homework. */
export interface Progress {
  isDescriptionRead: boolean;
  signature?: string;
  items: Record<number, ItemProgress>;
}

const lecture = (id: number, title: string): HomeworkItem => ({
  id,
  kind: ItemKind.lecture,
  title,
  url: '{origin}/files/lesson.mp4',
  thumb: '{origin}/files/figures/lesson.svg',
  size: 4200,
});

/**
 * With wantsAnswer set to false the task can only be marked as done: generated progress then holds
 * no answer for it, and so no grade or comment either.
 */
const task = (id: number, title: string, text: string, wantsAnswer = true): HomeworkItem => ({
  id,
  kind: ItemKind.task,
  title,
  wantsAnswer,
  task: [{ type: 1, value: text }],
});

/** Generates the homework that followed a lesson: a video, plus a note-taking task if the lesson had a practice paper, or else a paper. */
export function homeworkAfter(lesson: Lesson): Homework {
  const { classID, subject, teacher, section, start } = lesson;
  // The lesson's class must exist, or this destructuring throws.
  const { gradeID } = classWith(classID)!;
  // The offset keeps these ids apart from the examples, which use 501 to 508 and 551 to 557.
  // Lesson 345 gives homework 1000345 with items numbered from 10003451.
  const id = lesson.id + 1_000_000;
  // Due at 21:00 local time on the day after the lesson, since setHours returns the new time in
  // milliseconds. A lesson at 10:00 on Monday is given at 12:00 and due on Tuesday at 21:00.
  const [given, due] = [start + 2 * hour, new Date(start + day).setHours(21, 0, 0, 0)];
  const title = `${section} 课后作业`;
  /** Id of the paper, its sitting and its item: teachers' routes find the sitting by the item's id. */
  const paperID = lesson.id * 10 + 1;
  // A function, so that the paper is put together only for lessons without a practice paper. The
  // fourth argument of practise comes from the last two digits of the lesson id and lies between 1
  // and 50: 344 and 345 both give 22 + 1 = 23, while 346 gives 24.
  const sitting = (): Sitting => ({
    id: paperID,
    scene: Scene.homework,
    classID,
    title,
    given,
    due,
    paper: paper(
      paperID,
      subject,
      `${section} 练习`,
      practise(gradeID, subject, section, Math.floor((lesson.id % 100) / 2) + 1, 5),
    ),
  });
  return {
    id,
    classID,
    subject,
    teacher,
    kind: 'afterClass',
    title,
    given,
    due,
    description: `<p>复习今天学习的“${section}”，独立完成下面的任务。</p>`,
    items: lesson.practice
      ? [
          lecture(id * 10 + 1, `${section} 重点回顾`),
          task(id * 10 + 2, '整理课堂笔记', '<p>把今天的课堂笔记整理到笔记本上。</p>', false),
        ]
      : [
          lecture(id * 10 + 1, `${section} 重点回顾`),
          { id: paperID, kind: ItemKind.paper, title: `${section} 练习`, sitting: sitting() },
        ],
  };
}

/** Returns the homework that is due around today, with an example of every status. */
export function currentHomework(): Homework[] {
  const [chen, shihan, zheng] = [52001, 62002, 52005];
  // rest is spread last, so it adds settings such as open or isWithheld and would also override
  // the defaults. Give the sitting the same id as its item, as all calls below do.
  const sitting = (
    id: number,
    classID: number,
    onePaper: Paper,
    given: number,
    due: number,
    rest: Partial<Sitting> = {},
  ): Sitting => ({ id, scene: Scene.homework, classID, title: onePaper.title, paper: onePaper, given, due, ...rest });
  // At least an hour from now, so that this homework is still open late at night.
  const tonight = Math.max(at(0, '23:30'), Date.now() + hour);
  // Shortcut for a practice paper of one section; the section text has to match a point name used
  // in the exercises of that grade and subject.
  const own = (id: number, gradeID: number, subject: SubjectID, title: string, section: string) =>
    paper(id, subject, title, practise(gradeID, subject, section, 1, 6));

  // The combinations matter more than the contents: 501 is started and due tonight, 502 is new,
  // and 503 is overdue and still open for one pupil. 504 is handed in before its due date, 505 is
  // past due and graded, 506 has its results withheld, and 507 is the online lesson. Changing a
  // date or an unfinished entry can remove the only example of a status.
  const junior: Homework[] = [
    {
      id: 501,
      classID: 301,
      subject: 2,
      teacher: 3002,
      kind: 'afterClass',
      title: '一次函数的应用',
      given: at(-1, '16:30'),
      due: tonight,
      description: '<p>先看微课，再完成练习。解答题请写出过程，可以拍照上传。</p>',
      unfinished: { [chen]: 'started' },
      items: [
        lecture(5011, '怎样从表格里找函数关系'),
        {
          id: 5012,
          kind: ItemKind.paper,
          title: '一次函数的应用 练习',
          answerSheet: '{origin}/files/answer-1.jpg',
          isShared: true,
          sitting: sitting(
            5012,
            301,
            own(5012, 8, 2, '一次函数的应用 练习', '一次函数的应用'),
            at(-1, '16:30'),
            tonight,
            { open: { [chen]: 'saved' } },
          ),
        },
      ],
    },
    {
      id: 502,
      classID: 301,
      subject: 1,
      teacher: 3001,
      kind: 'preview',
      title: '《外婆的院子》',
      given: at(0),
      due: at(2, '20:00'),
      description: '<p>朗读课文两遍，完成预习单。</p>',
      unfinished: { [chen]: 'new', [zheng]: 'new' },
      items: [
        { id: 5021, kind: ItemKind.guide, title: '预习单', url: '{origin}/files/guide.docx', size: 86 },
        { id: 5022, kind: ItemKind.audio, title: '课文朗读', url: '{origin}/files/voice.mp3', size: 320 },
        task(5023, '朗读录音', '<p>选一段你喜欢的文字，读给家人听，并录音上传。</p>'),
      ],
    },
    {
      id: 503,
      classID: 301,
      subject: 3,
      teacher: 3003,
      kind: 'afterClass',
      title: 'Unit 3 单词听写',
      given: at(-3, '17:00'),
      due: at(-1, '20:00'),
      description: '<p>请家长协助听写，订正后签名。</p>',
      wantsSignature: true,
      unfinished: { [chen]: 'new' },
      items: [task(5031, '听写并订正', '<p>听写 Unit 3 的单词，拍照上传。</p>')],
    },
    {
      id: 504,
      classID: 301,
      subject: 4,
      teacher: 3004,
      kind: 'afterClass',
      title: '观察水的沸腾',
      given: at(-2, '17:00'),
      due: at(1, '20:00'),
      description: '<p>在家长陪同下做实验，记录水温的变化。</p>',
      items: [
        {
          id: 5041,
          kind: ItemKind.pictures,
          title: '实验装置',
          url: '{origin}/files/figures/melting.svg',
          thumb: '{origin}/files/figures/melting.svg',
          size: 2,
        },
        task(5042, '实验记录', '<p>拍下你的记录表，并说说你的发现。</p>'),
      ],
    },
    {
      id: 505,
      classID: 301,
      subject: 1,
      teacher: 3001,
      kind: 'afterClass',
      title: '周记：难忘的一件小事',
      given: at(-6, '17:00'),
      due: at(-3, '20:00'),
      description: '<p>不少于 400 字，写出真情实感。</p>',
      wantsSignature: true,
      items: [task(5051, '周记', '<p>写在周记本上，拍照上传。</p>')],
    },
    {
      id: 506,
      classID: 301,
      subject: 2,
      teacher: 3002,
      kind: 'afterClass',
      title: '期中复习：综合练习',
      given: at(-5, '17:00'),
      due: at(-2, '21:00'),
      description: '<p>限时 40 分钟，全班完成后公布答案。</p>',
      items: [
        {
          id: 5061,
          kind: ItemKind.paper,
          title: reviewPaper.title,
          isSubmittedOnce: true,
          sitting: sitting(5061, 301, reviewPaper, at(-5, '17:00'), at(-2, '21:00'), {
            isWithheld: true,
            isUnmarked: true,
          }),
        },
      ],
    },
    {
      id: 508,
      classID: 301,
      subject: 2,
      teacher: 3002,
      kind: 'afterClass',
      title: '整式的乘法 巩固练习',
      given: at(-4, '17:00'),
      due: at(-1, '21:00'),
      description: '<p>做完后对照答案，把错题订正在本子上。</p>',
      items: [
        {
          id: 5081,
          kind: ItemKind.paper,
          title: '整式的乘法 练习',
          isShared: true,
          sitting: sitting(5081, 301, own(5081, 8, 2, '整式的乘法 练习', '幂的运算'), at(-4, '17:00'), at(-1, '21:00')),
        },
      ],
    },
    {
      id: 507,
      classID: 301,
      subject: 2,
      teacher: 3002,
      kind: 'online',
      title: '空中课堂：因式分解',
      given: at(-1, '18:00'),
      due: at(3, '20:00'),
      description: '<p>按顺序完成下面的任务，遇到问题可以在留言板提问。</p>',
      unfinished: { [chen]: 'started' },
      items: [
        {
          id: 5071,
          kind: ItemKind.text,
          group: 3,
          title: '预习',
          text: '<p>阅读课本第 114 至 116 页，找出什么叫公因式。</p>',
        },
        { ...lecture(5072, '提公因式法'), group: 4 },
        {
          id: 5073,
          kind: ItemKind.slides,
          group: 6,
          title: '因式分解 课件',
          url: '{origin}/files/guide.docx',
          size: 1840,
        },
        { ...lecture(5074, '李老师讲解例题'), group: 7 },
        {
          id: 5075,
          kind: ItemKind.paper,
          group: 5,
          title: '因式分解 随堂练习',
          sitting: sitting(
            5075,
            301,
            own(5075, 8, 2, '因式分解 随堂练习', '乘法公式'),
            at(-1, '18:00'),
            at(3, '20:00'),
            { open: { [chen]: 'new' } },
          ),
        },
      ],
    },
  ];

  // Each row holds the subject, the teacher, the title, the section to practise and the due day
  // counted from today.
  const seniorTitles: [SubjectID, number, string, string, number][] = [
    [2, 3102, '函数的单调性 作业', '函数的单调性', -1],
    [4, 3104, '牛顿第二定律练习', '牛顿第二定律', 0],
    [1, 3101, '《赤壁》背诵与默写', '名句默写', 0],
    [3, 3103, 'Unit 2 完形填空', '完形填空', 1],
    [2, 3102, '基本不等式 提高练习', '基本不等式', 1],
    [4, 3104, '力的合成 作业', '力的合成', 2],
    [3, 3103, 'Unit 2 短语整理', '短语辨析', 3],
  ];
  const senior = seniorTitles.map(([subject, teacher, title, section, days], index): Homework => {
    const id = 551 + index;
    // Given two days before it is due, but never later than yesterday, so that nothing is handed
    // out in the future: due day 0 gives −2, while due day 3 would give 1 and is held at −1.
    const [given, due] = [at(Math.min(days - 2, -1), '17:00'), at(days, '23:00')];
    // The position in the table sets the rest: the third row is the preview, and rows 1, 4 and 7
    // are started while the others are new. Moving a row changes its id and status. Items append a
    // digit to the homework id, so 551 has 5511 and 5512.
    return {
      id,
      classID: 1012,
      subject,
      teacher,
      kind: index === 2 ? 'preview' : 'afterClass',
      title,
      given,
      due,
      unfinished: { [shihan]: index % 3 ? 'new' : 'started' },
      description: '<p>独立完成，按时提交。</p>',
      items: [
        lecture(id * 10 + 1, `${section} 讲解`),
        {
          id: id * 10 + 2,
          kind: ItemKind.paper,
          title,
          sitting: sitting(id * 10 + 2, 1012, own(id * 10 + 2, 10, subject, title, section), given, due, {
            open: { [shihan]: 'new' },
          }),
        },
      ],
    };
  });
  return [...junior, ...senior];
}

/**
 * Ready-made answers, picked by item id: even ids get the first, odd ids the second with a voice
 * recording. Progress objects share these arrays, so replace an answer rather than editing it in
 * place.
 */
const answers: TaskEntry[][] = [
  [
    { type: 1, value: '老师好，这是我的作业。' },
    { type: 2, value: '{origin}/files/answer-1.jpg' },
  ],
  [
    { type: 1, value: '已完成，请老师批改。' },
    { type: 2, value: '{origin}/files/answer-2.jpg' },
    { type: 3, value: '{origin}/files/voice.mp3', duration: 6 },
  ],
];

function firstProgress(homework: Homework, uid: number): Progress {
  // Undefined means that the pupil has finished, whether the homework has no unfinished table or
  // the table does not list the uid.
  const standing = homework.unfinished?.[uid];
  // Judged once, when the progress is created. If that happens before the due date, the stored
  // progress does not gain a grade merely because the date passes.
  const isMarked = homework.due < Date.now() && !standing;
  const isLate = chance(uid, homework.id, 3) > pupilWith(uid)!.punctuality;
  // Three hours before the due time, or six hours after it for a late pupil: with 20:00 that is
  // 17:00 or 02:00 the next day. The cap of one hour ago keeps the time in the past when homework
  // is finished before it is due.
  const submitted = Math.min(Date.now() - hour, homework.due + (isLate ? 6 : -3) * hour);
  // Spreading a false condition adds no property, so an absent field means not signed, not handed
  // in or not graded. For a started homework only the item at index 0 is done, which makes the
  // order of items significant.
  return {
    isDescriptionRead: standing !== 'new',
    ...(homework.wantsSignature && isMarked && { signature: '{origin}/files/figures/signature.svg' }),
    items: Object.fromEntries(
      homework.items.map(({ id, wantsAnswer }, index) => [
        id,
        {
          isDone: !standing || (standing === 'started' && index === 0),
          ...(!standing && { submitted }),
          ...(!standing &&
            wantsAnswer && {
              answer: answers[id % answers.length]!,
              ...(isMarked && {
                grade: 90,
                marked: submitted + 20 * hour,
                comment: [{ type: 1, value: '<p>完成得很认真，细节描写再丰富一些就更好了。</p>' }],
              }),
            }),
        },
      ]),
    ),
  };
}

/** Returns a pupil's progress, generated on first use and then stored, so that changes persist. */
export function progressOf(school: School, homework: Homework, uid: number): Progress {
  // One entry per homework and pupil, for example 505-52001. Callers receive the stored object
  // itself, not a copy.
  const key = `${homework.id}-${uid}`;
  if (!school.progress.has(key)) school.progress.set(key, firstProgress(homework, uid));
  return school.progress.get(key)!;
}

/**
 * A paper counts only when its record is submitted; merely saved answers do not. For other items,
 * one without an entry counts as not done. Asking may create and store the pupil's progress.
 */
export const isItemDone = (school: School, homework: Homework, item: HomeworkItem, uid: number) =>
  item.sitting
    ? recordOf(school, item.sitting, uid).state === 'submitted'
    : Boolean(progressOf(school, homework, uid).items[item.id]?.isDone);

export interface PupilHomework {
  homework: Homework;
  /**
   * Number of items done, papers included.
   */
  finished: number;
  isFinished: boolean;
  /** The time when the last item was handed in. */
  submitted?: number;
}

function standingOf(school: School, homework: Homework, uid: number): PupilHomework {
  const finished = homework.items.filter((item) => isItemDone(school, homework, item, uid)).length;
  // One time per item, from the same source that decides whether it is done. The parentheses make
  // ?? apply to both branches, so a missing time counts as 0 and cannot win the maximum against a
  // real one.
  const times = homework.items.map(
    ({ id, sitting }) =>
      (sitting ? recordOf(school, sitting, uid).submitted : progressOf(school, homework, uid).items[id]?.submitted) ??
      0,
  );
  const isFinished = finished === homework.items.length;
  // submitted is left out until everything is done, because a partial homework has no final time.
  // Homework needs at least one item: with none it would count as finished, and Math.max would
  // return −Infinity.
  return { homework, finished, isFinished, ...(isFinished && { submitted: Math.max(...times) }) };
}

/**
 * A missing or zero classID or subject sets no limit. isOnline is different: leaving it out means
 * offline homework only, not both kinds.
 */
interface Wanted {
  classID?: number;
  subject?: number;
  isOnline?: boolean;
}

/** Returns a pupil's homework, the latest due date first. Online lessons are returned only with `isOnline`. */
export function homeworkOf(
  school: School,
  uid: number,
  { classID, subject, isOnline = false }: Wanted = {},
): PupilHomework[] {
  // The pupil's own classes are the starting point, so asking for a class the pupil is not in
  // gives an empty list, as does an unknown class.
  const classes: SchoolClass[] = classesOf(uid).filter(({ id }) => !classID || classWith(classID)?.id === id);
  // Nothing is sorted here: filter and map keep the order of school.homework, so the order by due
  // date has to be present in that list. Number() allows a subject that arrives as text.
  return school.homework
    .filter(
      (one) =>
        classes.some(({ id }) => id === one.classID) &&
        (one.kind === 'online') === isOnline &&
        (!subject || one.subject === Number(subject)),
    )
    .map((one) => standingOf(school, one, uid));
}

/**
 * Applies the same limits as homeworkOf, so unfinished online lessons appear only when isOnline is
 * set. Overdue homework stays in the result until all its items are done.
 */
export const unfinishedHomework = (school: School, uid: number, wanted?: Wanted) =>
  homeworkOf(school, uid, wanted).filter(({ isFinished }) => !isFinished);
