import { describe, expect, it } from 'vitest';
import type { RequestService } from '@/core/requests';
import { examTotals, examSubjects } from './exam';
import { getTerms } from './lists';
import { examReport, reportLook, reportSections } from './report';
import { subjectStatus, totalsOf } from './subjectStatus';

const released = { publicUserTypeMap: [3], publicUserTypeObject: [{ userTypeID: 3, status: 3 }] };
const online = { isOnline: 1, aeid: 7 };

describe('the status shown for an exam subject', () => {
  it.each<[string, { exam?: number; [field: string]: unknown }, object]>([
    ['on a printed sheet, while the exam is running', { submitStatus: 1 }, { text: '请在答题卡上作答' }],
    ['on a printed sheet, while it is being marked', { submitStatus: 2 }, { text: '已作答，正在批改试卷' }],
    ['with a score of 0', { correctStatus: 1, myScore: 0, myScoreGrade: 'E', ...released }, { score: '0 / E' }],
    [
      'with only the grade published, and no grade given',
      { correctStatus: 1, publicUserTypeMap: { 3: 1 }, publicUserTypeObject: [{ userTypeID: 3, status: 1 }] },
      { score: '--' },
    ],
    ['with a grade but no score', { correctStatus: 1, myScoreGrade: 'B', ...released }, { score: 'B' }],
    [
      'whose score is not published to parents',
      { correctStatus: 1, myScore: 80, ...released, publicUserTypeMap: [2] },
      { text: '暂未公布成绩' },
    ],
    ['before it begins', { ...online, submitStatus: 0 }, { text: '未开始' }],
    ['that can be started', { isOnline: 1, submitStatus: 1 }, { text: '正在进行', action: 'begin' }],
    [
      'that can be continued',
      { ...online, submitStatus: 1, answerExamStatus: 0 },
      { text: '正在进行', action: 'goOn' },
    ],
    [
      'that has been handed in',
      { ...online, submitStatus: 1, answerExamStatus: 4 },
      { text: '已交卷', action: 'lookAtAnswers' },
    ],
    [
      'that was never handed in',
      { ...online, submitStatus: 2, answerExamStatus: 0 },
      { text: '已作答，未交卷', action: 'handIn' },
    ],
    ['that was missed', { ...online, submitStatus: 2, answerExamStatus: 1, stuSubmitStatus: 1 }, { text: '缺考' }],
    [
      "that was never handed in, after the exam's results are out",
      { ...online, submitStatus: 2, answerExamStatus: 0, exam: 3 },
      { text: '已作答，未交卷', action: 'handIn' },
    ],
    [
      "that is still being marked after the exam's results are out",
      { ...online, submitStatus: 2, answerExamStatus: 1, exam: 3 },
      { text: '已作答，正在批改试卷', action: 'lookAtAnswers' },
    ],
    [
      'that is marked',
      { ...online, submitStatus: 2, answerExamStatus: 1, correctStatus: 1, myScore: 88, ...released },
      { score: '88' },
    ],
  ])('%s', (_what, { exam: status = 2, ...subject }, standing) => {
    expect(subjectStatus(examSubjects({ recordList: [subject] }).recordList[0]!, { status })).toEqual(standing);
  });
});

it.each<[object, ReturnType<typeof totalsOf>]>([
  [
    { status: 1, comprehensiveStatus: 0 },
    { total: '未设置', comprehensive: undefined },
  ],
  [
    { status: 0, comprehensiveStatus: 3 },
    { total: undefined, comprehensive: '87.3/B' },
  ],
  [{ status: 2 }, { total: '0', comprehensive: undefined }],
  [{ status: 0 }, undefined],
])('shows the exam totals for the release settings %o', (release, shown) => {
  const { list } = examTotals({
    list: [
      {
        examinationRecordID: 0,
        publicUserTypeObject: [{ userTypeID: 3, ...release }],
        scoreComprehensive: 87.25,
        scoreComprehensiveGrade: 'B',
      },
    ],
  });
  expect(totalsOf(list)).toEqual(shown);
});

it('offers the terms that have begun, or a placeholder if there are none', async () => {
  const answering = (list: object[]) => ({
    request: { jsonp: async () => ({ systime: 100, data: { isOpenTms: 1, list } }) } as unknown as RequestService,
  });
  expect(
    await getTerms(
      answering([
        { id: 1, title: '上', begin: 50 },
        { id: 2, title: '下', begin: 60, current: 1 },
        { id: 3, begin: 200 },
      ]),
    ),
  ).toMatchObject({ terms: [{ id: 1 }, { id: 2 }], current: 2 });
  expect(await getTerms(answering([{ id: 3, begin: 200 }]))).toMatchObject({
    terms: [{ id: 0, name: '暂无' }],
    current: 0,
  });
});

it('colours the questions of a report by their scores', () => {
  const exercise = [
    { myscore: '0', score: 5 },
    { myscore: 0, score: 0 },
    { myscore: 7, score: 5 },
    { myscore: 2.5, score: 5 },
    { item: [{}, { aexid: 4 }] },
    { myscore: null },
  ];
  const [section] = reportSections(examReport({ exam: { serieses: [{ exercise }] } })!);
  expect(section!.entries.map(reportLook)).toEqual(['wrong', 'right', undefined, 'half', 'waiting', 'unanswered']);
});
