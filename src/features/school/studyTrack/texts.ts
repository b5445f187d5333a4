import { studyTrackOptions } from './options';
import type { ScoreRate, Trend } from './series';

export const testTypes: Record<number, string> = { 1: '作业', 2: '堂练', 3: '班级测试', 4: '考试', 5: '课程任务' };

/** Returns the tooltip lines for the test at `index` in the chart. Returns no lines for an empty day that only pads the chart. */
export function describeTest({ items, labels }: ScoreRate, index: number, childName = ''): string[] {
  const test = items[index];
  if (!test?.title) return [];
  return [
    test.title,
    `${childName}的得分率：${Math.trunc(Number(test.scoreRate ?? 0))}%`,
    `班级平均得分率：${Math.trunc(Number(test.scoreRateAvg ?? 0))}%`,
    ...(studyTrackOptions.chosen.countsStudents ? [`参与人数：${test.studentTotal ?? 0}`] : []),
    `来源类型：${testTypes[test.type!] ?? '未知'}`,
    `时间：${labels[index]}`,
  ];
}

/** Returns the tooltip lines for the day at `index` in the chart of reward points earned in class. */
export function describeDay({ labels, own, peers }: Trend, index: number, childName = ''): string[] {
  if (own[index] == null && peers[index] == null) return [];
  return [labels[index]!, `${childName}的积分：${own[index] ?? '暂无'}`, `班级平均积分：${peers[index] ?? '暂无'}`];
}
