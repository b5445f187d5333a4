import { expect, it } from 'vitest';
import { examSubjects } from '@/features/school/exams/exam';
import { statusByPlaces } from './statusByPlaces';

const scores = (own: unknown, inClass: string, inGrade: string) => ({
  figures: [
    { name: '我的成绩', value: own },
    { name: '班级排名', value: inClass },
    { name: '年级排名', value: inGrade },
  ],
});

it.each<[string, number, object, object]>([
  ["still accepts the pupil's answer sheet", 2, { submitStatus: 1, self: null }, { text: '请在答题卡上作答' }],
  ["closed without the pupil's answer sheet", 2, { submitStatus: 2 }, { text: '未提交答题卡' }],
  ['is being marked', 2, { submitStatus: 2, self: 0 }, { text: '已作答，正在批改试卷' }],
  [
    "is marked with a score of 0 before the exam's results are out",
    2,
    { self: 0, correctStatus: 1, myScore: '0', classRanking: 46, schoolRanking: 230 },
    scores(0, '46', '230'),
  ],
  ["the pupil missed, once the exam's results are out", 3, { submitStatus: 2 }, scores('--', '--', '--')],
])('describes a subject that %s', (_what, status, record, standing) => {
  expect(statusByPlaces(examSubjects({ recordList: [record] }).recordList[0]!, { status }, '我的成绩')).toEqual(
    standing,
  );
});
