/*
 * Builds the initial system messages, notices, appraisals and chats. Each exported function
 * creates new objects on every call and sets dates relative to the current time, so changing one
 * result does not affect the next. The entries point to pupils, teachers, notices and tests
 * through fixed ids, so an id must be changed everywhere it is used.
 */
import { teacherWith, titleOf } from './people';
import { at, hour } from './time';

/** A system message about one child. Its extra fields hold the ids of the homework, test or report that it refers to. */
export interface SystemMessage {
  _id: string;
  typeID: number;
  /**
   * In the initial data either 0 or `typeID` times 100 plus a small number, such as 10205 under
   * 102.
   */
  subTypeID: number;
  typeName: string;
  message: string;
  /**
   * In milliseconds. The initial messages are not sorted by it, so don't rely on their order.
   */
  date: number;
  isRead: number;
  /** The child's classroom uid. */
  childID: number;
  /**
   * TypeScript checks the named fields against this signature too, so each must be a string or a
   * number. That rules out a boolean `isRead` like the one in `Appraisal`.
   */
  [subject: string]: string | number;
}

export interface SchoolNotice {
  _id: string;
  title: string;
  message: string;
  date: number;
  senderName: string;
  typeName: string;
  isRead: number;
  /** How the parent confirms the notice: 0 by opening it, 1 with a button, 2 with a signature. */
  confirmType: 0 | 1 | 2;
  /**
   * Becomes meaningful together with the two fields below: the one initial notice with 1 also has
   * a name and a time.
   */
  confirmStatus: 0 | 1;
  confirmName?: string;
  confirmTime?: number;
  /**
   * `type` is a numeric code kept as a string. In the initial data, only the sound file has a
   * `duration`.
   */
  attachments: { type: string; url: string; duration?: number }[];
  /** The child's classroom uid. */
  childID: number;
}

export interface Appraisal {
  id: number;
  /** The child's classroom uid. */
  pupil: number;
  /**
   * The writer if `from` is `teacher`, otherwise the recipient.
   */
  teacher: number;
  /** For an appraisal written by a parent: uids of the teachers it was sent to besides `teacher`. */
  others?: number[];
  from: 'teacher' | 'parent';
  text: string;
  date: number;
  isRead: boolean;
}

export interface ChatMessage {
  _id: string;
  /**
   * Repeats the `id` of the dialogue that holds the message; `talk` fills both from one argument.
   */
  dialogueID: number;
  /** The sender: a teacher's uid or the parent's. */
  userID: number;
  date: number;
  /** 0 text, 1 image, 2 voice. */
  messageType: 0 | 1 | 2;
  message: string;
  duration?: number;
  isRead: boolean;
}

export interface Dialogue {
  id: number;
  parent: number;
  teacher: number;
  /**
   * The oldest first in the initial data.
   */
  messages: ChatMessage[];
}

/**
 * Classroom uids of the pupils, used below as `childID` and `pupil`.
 */
const [chen, shihan, zheng] = [52001, 62002, 52005];

/**
 * Wraps the text in an HTML paragraph and puts the fields of `subject` beside the fixed ones. They
 * are spread last, so a key such as `date` would replace the fixed value. `isRead` comes after
 * `subject`, so a read message without extra fields must pass an empty object. Two messages pass
 * 3002 as `childID`, which is a teacher's uid.
 */
const message = (
  _id: string,
  childID: number,
  date: number,
  typeName: string,
  text: string,
  typeID: number,
  subTypeID: number,
  subject: Record<string, string | number> = {},
  isRead = 0,
): SystemMessage => ({
  _id,
  childID,
  date,
  typeName,
  message: `<p>${text}</p>`,
  typeID,
  subTypeID,
  isRead,
  ...subject,
});

/** Creates the initial system messages. In a message about a test or an exam, the extra field `sitting` is the id of that sitting. */
export const systemMessages = (): SystemMessage[] => [
  message('message-1', chen, Date.now() - 2 * hour, '作业提醒', '数学作业“一次函数的应用”今晚 23:30 截止', 101, 10101, {
    value: 501,
  }),
  message('message-2', shihan, Date.now() - 5 * hour, '考试成绩', '陈诗涵的期中考试成绩已发布', 102, 10205, {
    examinationID: 912,
    sitting: 9122,
  }),
  message('message-3', chen, Date.now() - 8 * hour, '学校通知', '下周三下午召开家长会，请准时参加', 114, 11401, {
    parentMongoID: 'notice-1',
  }),
  message(
    'message-6',
    chen,
    Date.now() - 9 * hour,
    '班级测试',
    '第十五章 一次函数 单元测试已开始，请提醒孩子作答',
    106,
    10601,
    { sitting: 30101 },
  ),
  message('message-7', shihan, at(-1, '20:10'), '作业提醒', '陈诗涵有新的数学作业，请提醒孩子按时完成', 101, 10107),
  message('message-5', zheng, at(-1, '17:05'), '作业提醒', '语文老师布置了预习作业《外婆的院子》', 101, 10101, {
    value: 502,
  }),
  message(
    'message-4',
    chen,
    at(-2, '19:00'),
    '学习报告',
    '陈宇航的数学学习报告已生成',
    115,
    11501,
    { studentReportMongoID: 'report-52001-2-1' },
    1,
  ),
  message(
    'message-8',
    chen,
    at(-3, '16:20'),
    '班级测试',
    '古诗文默写 小测的成绩已公布，点击查看孩子的答题情况',
    106,
    10602,
    { sitting: 30103 },
    1,
  ),
  message(
    'message-9',
    chen,
    at(-6, '10:00'),
    '购课申请',
    '陈宇航申请购买八年级数学同步课程',
    111,
    11102,
    { purchaseStatus: 1 },
    1,
  ),
  message('message-11', 3002, at(-1, '18:30'), '考试提醒', '八年级第二次月考的语文阅卷任务已分配', 102, 10201, {
    examinationID: 901,
  }),
  message('message-12', 3002, at(-4, '09:10'), '课程表', '课程表已设置', 103, 0, {
    position: '教务主任',
    operator: '孙建平',
    login: 'sunjianping',
  }),
  message(
    'message-13',
    chen,
    at(-4, '18:00'),
    '微课推送',
    '李老师推送了微课',
    107,
    10701,
    { weikeID: 8020110, weikeName: '三角形的边：概念讲解' },
    1,
  ),
  message(
    'message-10',
    chen,
    at(-9, '09:00'),
    '服务公告',
    '平台将于本周日凌晨 2:00 至 4:00 升级维护，期间暂时无法提交作业与查看报告。给您带来的不便，敬请谅解。',
    199,
    0,
    {},
    1,
  ),
];

export const schoolNotices = (): SchoolNotice[] => {
  // Defaults that each notice spreads first, so that its own fields win, as `isRead` and
  // `confirmStatus` do in the third. Without `as const`, `confirmStatus` would widen to `number`
  // and no longer fit `0 | 1`.
  const usual = {
    senderName: '教务处',
    typeName: '青禾实验学校',
    confirmStatus: 0 as const,
    isRead: 0,
    attachments: [],
    childID: chen,
  };
  // The system message `message-3` refers to the first notice by its `_id`, so the two must stay
  // equal.
  return [
    {
      ...usual,
      _id: 'notice-1',
      title: '家长会通知',
      confirmType: 1,
      date: at(-1, '16:00'),
      message: '<p>尊敬的家长：</p><p>　　兹定于下周三 14:30 在各班教室召开家长会，请您准时参加。</p>',
    },
    {
      ...usual,
      _id: 'notice-2',
      title: '秋季研学活动告家长书',
      confirmType: 2,
      date: at(-2, '10:20'),
      senderName: '王老师',
      typeName: '八年级（3）班',
      message: '<p>　　学校将组织学生前往湿地公园开展研学活动。请仔细阅读安全须知，并签名确认。</p>',
      attachments: [
        { type: '6', url: '{origin}/files/album/picnic.svg' },
        { type: '24', url: '{origin}/files/voice.mp3', duration: 6000 },
      ],
    },
    {
      ...usual,
      _id: 'notice-3',
      title: '关于校服订购的说明',
      confirmType: 0,
      date: at(-12, '09:00'),
      isRead: 1,
      confirmStatus: 1,
      confirmName: '林晓梅',
      confirmTime: at(-12, '12:31'),
      message: '<p>　　冬季校服自愿订购，请于本周五前在班级登记尺码。</p>',
    },
  ];
};

/**
 * Holds both directions: the third entry goes from the parent to teacher 3001, the others come
 * from teachers. The list is not in date order.
 */
export const appraisals = (): Appraisal[] => [
  {
    id: 1,
    pupil: chen,
    teacher: 3001,
    from: 'teacher',
    date: at(-1, '17:40'),
    isRead: false,
    text: '宇航这周课堂发言很积极，还主动帮同学讲题。周记可以再写具体一些。',
  },
  {
    id: 2,
    pupil: chen,
    teacher: 3002,
    from: 'teacher',
    date: at(-8, '17:10'),
    isRead: true,
    text: '计算的准确率提高了，继续保持先检查再提交的好习惯。',
  },
  {
    id: 3,
    pupil: chen,
    teacher: 3001,
    from: 'parent',
    date: at(-7, '20:15'),
    isRead: true,
    text: '孩子这周每天坚持阅读半小时，作业也能自己安排好时间。',
  },
  {
    id: 4,
    pupil: shihan,
    teacher: 3104,
    from: 'teacher',
    date: at(-3, '18:00'),
    isRead: true,
    text: '物理实验做得很细致，可以尝试参加科技节。',
  },
];

export const dialogues = (): Dialogue[] => {
  const parent = 1001;
  // Turns short tuples into full messages. The flag picks the sender's uid, and a line counts as
  // read unless its fourth value is false. The last line of dialogue 1 becomes `chat-1-4`, sent by
  // 3001 and dated 95 minutes before the call.
  const talk = (
    id: number,
    teacher: number,
    lines: [isTeacher: boolean, minutesAgo: number, text: string, isRead?: boolean][],
  ): Dialogue => ({
    id,
    parent,
    teacher,
    messages: lines.map(([isTeacher, minutesAgo, text, isRead = true], index) => ({
      _id: `chat-${id}-${index + 1}`,
      dialogueID: id,
      userID: isTeacher ? teacher : parent,
      date: Date.now() - minutesAgo * 60_000,
      messageType: 0,
      message: text,
      isRead,
    })),
  });
  // `talk` does not sort, so list the lines with falling `minutesAgo`: 1560 (26 hours) comes
  // before 1500.
  return [
    talk(1, 3001, [
      [false, 1560, '王老师您好，宇航说周记本忘在学校了，明天补交可以吗？'],
      [true, 1500, '可以的，明天早上交给课代表就行。'],
      [false, 1495, '好的，谢谢老师！'],
      [true, 95, '宇航今天的朗读得到了全班的掌声，回家记得夸夸他。', false],
    ]),
    talk(2, 3002, [
      [true, 4300, `${titleOf(teacherWith(3002))}：单元测试的订正请提醒孩子按时完成。`],
      [false, 4200, '收到，今晚就订正。'],
    ]),
  ];
};
