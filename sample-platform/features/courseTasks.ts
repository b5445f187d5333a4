import type { analysis } from '@/apps/svapp/practice/api';
import type { chapterList, targetList } from '@/apps/svapp/review/tasks';
import { resultWith } from '../school/courseRuns';
import { parts, Progress, unitsOf } from '../school/reviewCourse';
import type { Call, Reply, Route, Routes } from '../types';

const targets = [
  { scheduleID: parts.basics, name: '基础篇', subName: '按章节复习' },
  { scheduleID: parts.topics, name: '专题篇', subName: '' },
];

/** The part of the course that a pupil learns. */
export const targetOf = ({ school, asker }: Call) => school.feature(`courseTarget-${asker}`, () => ({ part: parts.basics as number }));

const states = { [Progress.open]: 0, [Progress.mastered]: 1, [Progress.running]: 2 };

/** The answers of a finished practice. */
const answers: Route = {
  for: 'pupil',
  answer({ school, params }): Reply<typeof analysis> {
    const result = resultWith(school, params.aeid);
    return result ? { data: { ...result, situation: result.situation } } : { status: 1, msg: '没有找到这次练习' };
  },
};

export const routes: Routes = {
  'selvo/task/targetList': {
    for: 'pupil',
    answer: (call): Reply<typeof targetList> => ({
      data: { textbook: targets.map((target) => ({ ...target, current: Number(target.scheduleID === targetOf(call).part) })) },
    }),
  },
  'selvo/task/setTarget': {
    for: 'pupil',
    answer(call) {
      targetOf(call).part = Number(call.params.scheduleID);
      return {};
    },
  },
  'selvo/task/ChapterList': {
    for: 'pupil',
    answer: (call): Reply<typeof chapterList> => ({
      data: {
        title: targets.find(({ scheduleID }) => scheduleID === targetOf(call).part)?.name,
        chapterList: unitsOf(call, targetOf(call).part).map(({ scheduleID, title, progress, isReached }) =>
          ({ scheduleID, title, status: isReached ? 1 : states[progress] })),
      },
    }),
  },
  'selvo/passer/prase': answers,
  'selvo/task/prase': answers,
};
