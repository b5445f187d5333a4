import { expect, it, vi } from 'vitest';
import { RequestFailure } from '@/core/requests';
import { getDiagnosis, type KnowledgeNode } from './api';
import { isStrong, isWeak, judgedPoints } from './points';

const node = (name: string, rate: number, child: KnowledgeNode[] = []): KnowledgeNode => ({
  name,
  rate,
  weike: [],
  child,
});

it('judges only the leaf knowledge points, ignoring anything below the third level', () => {
  const judged = judgedPoints([
    node('alone', 85),
    node('chapter', 50, [
      node('part', 84.9),
      node('whole', 10, [node('one', 70), node('two', 69.5, [node('deeper', 0)])]),
    ]),
  ]);
  const names = (points: KnowledgeNode[]) => points.map(({ name }) => name);
  expect([names(judged), names(judged.filter(isStrong)), names(judged.filter(isWeak))]).toEqual([
    ['alone', 'part', 'one', 'two'],
    ['alone'],
    ['two'],
  ]);
});

it.each([
  [{ uid: '1', id: 7 }, 'stat/studentKnowledgeRate', { aeid: 7 }],
  [{ uid: '52', id: 7 }, 'stat/studentKnowledgeRate', { uid: '52', examinationRecordID: 7 }],
  [{ classID: 3, id: 7, from: '班测' }, 'stat/classKnowledgeRate', { classID: 3, scanExamID: 7 }],
  [{ id: 7, from: '考试' }, 'stat/schoolKnowledgeRate', { examinationRecordID: 7 }],
])('picks the route and parameters for %j', async (subject, route, params) => {
  const jsonp = vi.fn(async () => ({ data: null }));
  expect((await getDiagnosis({ request: { jsonp } as never }, subject)).reason?.title).toMatch('未关联知识点');
  expect(jsonp).toHaveBeenCalledWith(route, { _host: 'E_HOST', ...params });
});

it.each([
  [2, '我们正在为您出知识点诊断报告，'],
  [3, '尚未有学生提交试卷，'],
  [9, undefined],
])('turns status %i into its message, or fails if it has none', async (status, title) => {
  const request = {
    jsonp: async () => {
      throw new RequestFailure('reply', { status });
    },
  } as never;
  const found = await getDiagnosis({ request }, {}).catch(() => undefined);
  expect(found?.reason?.title).toBe(title);
});

it.each(["0<x<e\nlnx=1\nf'(x)>0", '共读 <A Little Princess>'])(
  "returns the teacher's words %j as they were typed",
  async (diagnosis) => {
    const request = { jsonp: async () => ({ data: [], diagnosis }) } as never;
    expect((await getDiagnosis({ request }, { uid: 1 })).comment).toBe(diagnosis);
  },
);
