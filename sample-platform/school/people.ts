/** A child's account in the sample school. The default password of all accounts is "Marevo2026". */

export interface SampleChild {
  uid: number;
  name: string;
  /** The nickname, if it differs from `name`. */
  nick?: string;
  account: string;
  sex: number;
  schoolTypeID: number;
  gradeID: number;
  gradeName: string;
  school: string;
  class: string;
  phone?: string;
  email?: string;
  portrait?: string;
  /** The child's password. Set only if it differs from the default one. */
  password?: string;
  areaID?: number;
  area?: string;
  postAddress?: PostAddress[];
  /** Id of a senior pupil's stream. `subSubject` is its name, such as "文科". */
  subSubjectID?: number;
  subSubject?: string;
  cloudSpaceStatus?: number;
  classroom?: {
    uid: number;
    server: 'classroom-east' | 'classroom-west';
    status: number;
    activeStatus: number;
    isUpdatePwd: number;
  };
}

interface PostAddress {
  id: number;
  receiveUser: string;
  phone: string;
  areaID: number;
  areaName: string;
  address: string;
}

export interface SampleParent {
  uid: number;
  name: string;
  uname: string;
  /** The account name, with which a parent without a phone number signs in. */
  account?: string;
  phone: string;
  email: string;
  portrait?: string;
  password: string;
  /** 1 if the initial password is still in use. */
  isWeakPwd: number;
  children: number[];
  /** Delivery addresses. Only the first is used. */
  postAddress?: PostAddress[];
}

export const password = 'Marevo2026';

/** Returns a person's account id. For pupils it differs from the `uid` by which parents know them. */
export const accountID = (uid: number) => (uid >= 2000 && uid < 3000 ? 80_000 + uid : uid);

/** Returns the `uid` for an account id: the reverse of `accountID`. */
export const uidOf = (id: unknown) => (Number(id) > 82_000 && Number(id) < 83_000 ? Number(id) - 80_000 : Number(id));

const east = '青禾实验学校';
const west = '梧桐中学';

/** The schools with classrooms on the platform, and their servers. */
export const schools = [
  { id: 701, name: east, server: 'classroom-east' },
  { id: 702, name: west, server: 'classroom-west' },
] as const;

export const children: SampleChild[] = [
  {
    uid: 2001,
    name: '陈宇航',
    account: 'chenyuhang',
    sex: 1,
    schoolTypeID: 2,
    gradeID: 8,
    gradeName: '八年级',
    school: east,
    class: '八年级（3）班',
    classroom: { uid: 52001, server: 'classroom-east', status: 0, activeStatus: 1, isUpdatePwd: 1 },
  },
  {
    uid: 2002,
    name: '陈诗涵',
    account: 'chenshihan',
    sex: 2,
    schoolTypeID: 3,
    gradeID: 10,
    gradeName: '高一',
    school: west,
    class: '高一（12）班',
    classroom: { uid: 62002, server: 'classroom-west', status: 0, activeStatus: 1, isUpdatePwd: 1 },
  },
  {
    uid: 2003,
    name: '陈小满',
    account: 'chenxiaoman',
    sex: 2,
    schoolTypeID: 1,
    gradeID: 3,
    gradeName: '三年级',
    school: '朝阳小学',
    class: '三年级（1）班',
  },
  {
    uid: 2004,
    name: '陈子墨',
    account: 'chenzimo',
    sex: 1,
    schoolTypeID: 1,
    gradeID: 6,
    gradeName: '六年级',
    school: east,
    class: '六年级（2）班',
    classroom: { uid: 52004, server: 'classroom-east', status: 0, activeStatus: 0, isUpdatePwd: 0 },
  },
  {
    uid: 2005,
    name: '郑雨桐',
    account: 'zhengyutong',
    sex: 2,
    schoolTypeID: 2,
    gradeID: 8,
    gradeName: '八年级',
    school: east,
    class: '八年级（3）班',
    classroom: { uid: 52005, server: 'classroom-east', status: 0, activeStatus: 1, isUpdatePwd: 1 },
  },
  {
    uid: 2006,
    name: '沈嘉禾',
    account: 'shenjiahe',
    sex: 1,
    schoolTypeID: 3,
    gradeID: 10,
    gradeName: '高一',
    school: west,
    class: '高一（12）班',
    classroom: { uid: 62006, server: 'classroom-west', status: 0, activeStatus: 1, isUpdatePwd: 1 },
  },
  // Not bound to a parent yet, and with an empty profile.
  {
    uid: 2010,
    name: '',
    account: 'zhoulele',
    sex: 0,
    schoolTypeID: 0,
    gradeID: 0,
    gradeName: '',
    school: '',
    class: '',
  },
  // Bound to a parent who has neither phone nor e-mail address.
  {
    uid: 2011,
    name: '赵一诺',
    account: 'zhaoyinuo',
    sex: 2,
    schoolTypeID: 1,
    gradeID: 4,
    gradeName: '四年级',
    school: '朝阳小学',
    class: '四年级（2）班',
  },
  {
    uid: 2012,
    name: '梁思远',
    account: 'liangsiyuan',
    sex: 1,
    schoolTypeID: 3,
    gradeID: 12,
    gradeName: '高三',
    school: '城南中学',
    class: '高三（4）班',
  },
];

export const parents: SampleParent[] = [
  {
    uid: 1001,
    name: '林晓梅',
    uname: '林晓梅',
    phone: '13800138000',
    email: 'xiaomei@example.com',
    password,
    isWeakPwd: 0,
    children: [2001, 2002, 2003, 2004],
    postAddress: [
      {
        id: 1,
        receiveUser: '林晓梅',
        phone: '13800138000',
        areaID: 330102,
        areaName: '浙江省杭州市上城区',
        address: '清波街道青禾路 18 号 3 幢 2 单元 1102 室',
      },
    ],
  },
  {
    uid: 1002,
    name: '周建国',
    uname: '周建国',
    phone: '13800138001',
    email: '',
    password,
    isWeakPwd: 0,
    children: [],
  },
  {
    uid: 1003,
    name: '郑海峰',
    uname: '郑海峰',
    phone: '13800138002',
    email: 'haifeng@example.com',
    password,
    isWeakPwd: 0,
    children: [2005],
  },
  {
    uid: 1004,
    name: '赵德福',
    uname: '赵德福',
    account: 'zhaodefu',
    phone: '',
    email: '',
    password,
    isWeakPwd: 0,
    children: [2011],
  },
  {
    uid: 1005,
    name: '沈文静',
    uname: '沈文静',
    phone: '13800138004',
    email: '',
    password,
    isWeakPwd: 0,
    children: [2006],
  },
];

export interface Teacher {
  uid: number;
  name: string;
  sex: number;
  /** Names of the subjects taught. */
  subject: string[];
  account: string;
  phone: string;
  email?: string;
  password?: string;
  portrait: string;
  postAddress?: PostAddress[];
  /** The nickname. This and the fields below are optional overrides: by default, the school's details come from the classes taught. */
  nick?: string;
  schoolTypeID?: number;
  school?: string;
  areaID?: number;
  area?: string;
}

/** Returns a teacher's id on the academy platform. A teacher's `uid` is the classroom platform's id. */
export const academyID = (uid: number) => 90_000 + uid;

/** Returns the URL of a generated portrait; see portrait.ts. */
export const portraitOf = (uid: number) => `{origin}/portraits/${uid}.svg`;

const teacher = (uid: number, account: string, name: string, sex: number, ...subject: string[]): Teacher => ({
  uid,
  account,
  name,
  sex,
  subject,
  phone: `1390013${uid}`,
  portrait: portraitOf(uid),
});

export const teachers: Teacher[] = [
  teacher(3001, 'wanghui', '王慧', 2, '语文'),
  teacher(3002, 'lizhiqiang', '李志强', 1, '数学'),
  teacher(3003, 'zhaomin', '赵敏', 2, '英语'),
  teacher(3004, 'sunjianping', '孙建平', 1, '物理'),
  teacher(3101, 'wujingyi', '吴静怡', 2, '语文'),
  teacher(3102, 'hewei', '何伟', 1, '数学'),
  teacher(3103, 'linshan', '林珊', 2, '英语'),
  teacher(3104, 'liguohua', '李国华', 1, '物理'),
  teacher(3201, 'xuli', '徐丽', 2, '语文', '英语'),
  teacher(3202, 'majun', '马俊', 1, '数学'),
  // The academy's tutors.
  teacher(4001, 'zhouyaqin', '周雅琴', 2, '数学'),
  teacher(4002, 'gumingyuan', '顾明远', 1, '语文'),
];

export const teacherWith = (uid: number) => teachers.find((one) => one.uid === uid)!;

/** Returns the name by which parents and pupils address a teacher, such as "王老师". */
export const titleOf = ({ name }: Teacher) => `${name[0]}老师`;
