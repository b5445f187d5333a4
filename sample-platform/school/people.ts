/** The sample school's people. Every password is "Marevo2026". */

export interface SampleChild {
  uid: number;
  name: string;
  account: string;
  sex: number;
  schoolTypeID: number;
  gradeID: number;
  gradeName: string;
  school: string;
  class: string;
  classroom?: {
    uid: number;
    server: 'classroom-east' | 'classroom-west';
    status: number;
    activeStatus: number;
    isUpdatePwd: number;
  };
}

export interface SampleParent {
  uid: number;
  name: string;
  uname: string;
  phone: string;
  email: string;
  password: string;
  /** The first password is still in use. */
  isWeakPwd: number;
  children: number[];
}

export const password = 'Marevo2026';

const east = '青禾实验学校';
const west = '梧桐中学';

export const children: SampleChild[] = [
  {
    uid: 2001, name: '陈宇航', account: 'chenyuhang', sex: 1, schoolTypeID: 2, gradeID: 8, gradeName: '八年级',
    school: east, class: '八年级（3）班',
    classroom: { uid: 52001, server: 'classroom-east', status: 0, activeStatus: 1, isUpdatePwd: 1 },
  },
  {
    uid: 2002, name: '陈诗涵', account: 'chenshihan', sex: 2, schoolTypeID: 3, gradeID: 10, gradeName: '高一',
    school: west, class: '高一（12）班',
    classroom: { uid: 62002, server: 'classroom-west', status: 0, activeStatus: 1, isUpdatePwd: 1 },
  },
  {
    uid: 2003, name: '陈小满', account: 'chenxiaoman', sex: 2, schoolTypeID: 1, gradeID: 3, gradeName: '三年级',
    school: '朝阳小学', class: '三年级（1）班',
  },
  {
    uid: 2004, name: '陈子墨', account: 'chenzimo', sex: 1, schoolTypeID: 1, gradeID: 6, gradeName: '六年级',
    school: east, class: '六年级（2）班',
    classroom: { uid: 52004, server: 'classroom-east', status: 0, activeStatus: 0, isUpdatePwd: 0 },
  },
];

export const parents: SampleParent[] = [
  {
    uid: 1001, name: '林晓梅', uname: '林晓梅', phone: '13800138000', email: 'xiaomei@example.com',
    password, isWeakPwd: 0, children: [2001, 2002, 2003, 2004],
  },
  {
    uid: 1002, name: '周建国', uname: '周建国', phone: '13800138001', email: '',
    password, isWeakPwd: 0, children: [],
  },
];
