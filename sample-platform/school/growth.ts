/*
 * Defines the growth goals that pupils can report on and keeps their reports. Ids of types and
 * goals are derived from their position in one table, and reports refer to goals by those ids. The
 * reports live in the school's growth feature, which starts with two examples; reading, adding and
 * removing all go through it.
 */
import type { School } from './school';
import { at } from './time';

/** The growth goals that the school observes in its pupils, by type. */
const watched: [type: string, observations: [name: string, note: string][]][] = [
  [
    '思想品德',
    [
      ['志愿服务', '每学期参加志愿服务不少于两次，写明时间、地点和做了什么。'],
      ['班级职务', '担任班干部、课代表或值日组长。'],
      ['好人好事', '在学校、家庭或社区帮助他人。'],
      ['主题班会', '在主题班会上发言或主持。'],
      ['文明礼仪', '遵守校规，尊重师长，友爱同学。'],
    ],
  ],
  [
    '学业水平',
    [
      ['课外阅读', '每学期读完三本以上的课外书，并写读书笔记。'],
      ['学科竞赛', '参加校级以上的学科活动或竞赛。'],
      ['研究性学习', '完成一项小课题，提交研究报告。'],
      ['学习方法分享', '向同学介绍自己的学习方法。'],
      ['错题整理', '坚持整理错题本。'],
    ],
  ],
  [
    '身心健康',
    [
      ['体育锻炼', '每天锻炼一小时，学会一项运动技能。'],
      ['体质健康测试', '参加国家学生体质健康测试。'],
      ['运动会', '参加学校运动会的比赛或服务。'],
      ['心理健康活动', '参加心理健康课或团体辅导。'],
      ['作息习惯', '按时作息，保证睡眠。'],
    ],
  ],
  [
    '艺术素养',
    [
      ['艺术展演', '参加校级以上的艺术节、合唱或展演。'],
      ['书法绘画', '完成书法、绘画或手工作品。'],
      ['乐器学习', '学习一种乐器。'],
      ['参观展览', '参观博物馆、美术馆并写下感受。'],
      ['校园文化设计', '参与班级或校园的环境布置。'],
    ],
  ],
  [
    '社会实践',
    [
      ['研学旅行', '参加学校组织的研学活动。'],
      ['职业体验', '体验一种职业，写下体会。'],
      ['家务劳动', '每周承担固定的家务。'],
      ['社区活动', '参加社区组织的公益或文化活动。'],
      ['农耕体验', '参加校园农场或乡村的劳动。'],
      ['调查报告', '就身边的问题做一次调查。'],
    ],
  ],
];

export const observationTypes = watched.map(([name], index) => ({ id: index + 1, name }));

/**
 * The id joins type and position: the third goal of the third type is 303, which the second sample
 * report uses. Append new goals at the end, since inserting one shifts later ids and leaves
 * existing reports pointing elsewhere.
 */
export const observations = watched.flatMap(([, all], index) =>
  all.map(([name, note], place) => ({ id: (index + 1) * 100 + place + 1, typeID: index + 1, name, note })),
);

export interface GrowthReport {
  id: number;
  uid: number;
  observationID: number;
  name: string;
  note: string;
  studyTime: number;
  certifier: string;
  /**
   * One or more file addresses, separated by commas.
   */
  voucherPic: string;
}

const first = (): { reports: GrowthReport[] } => ({
  reports: [
    {
      id: 1,
      uid: 52001,
      observationID: 101,
      name: '清波社区图书角整理',
      note: '和两位同学一起把捐来的 120 本书分类上架，给小朋友读了两个故事。',
      studyTime: at(-12, '09:30'),
      certifier: '社区工作人员 何阿姨',
      voucherPic: '{origin}/files/album/picnic.svg,{origin}/files/guide.docx',
    },
    {
      id: 2,
      uid: 52001,
      observationID: 303,
      name: '校运会 4×100 米接力',
      note: '跑第三棒，班级获得年级第二名。',
      studyTime: at(-1, '14:00'),
      certifier: '',
      voucherPic: '{origin}/files/album/relay.svg,{origin}/files/album/prize.svg',
    },
  ],
});

const growthOf = (school: School) => school.feature('growth', first);

export const reportsOn = (school: School, uid: number, observationID: number) =>
  growthOf(school).reports.filter((report) => report.uid === uid && report.observationID === observationID);

export function addReport(school: School, report: Omit<GrowthReport, 'id'>) {
  const growth = growthOf(school);
  // New reports go to the front. The 0 covers an empty list, whose first id is then 1. Ids are
  // unique across pupils, but the highest one is used again after its report is removed.
  growth.reports.unshift({ id: Math.max(0, ...growth.reports.map(({ id }) => id)) + 1, ...report });
}

export function removeReport(school: School, uid: number, id: number) {
  const growth = growthOf(school);
  // A report goes only if both uid and id match, so a pupil cannot remove another's report. An
  // unknown id changes nothing.
  growth.reports = growth.reports.filter((report) => report.uid !== uid || report.id !== id);
}
