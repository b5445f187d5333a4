import { durationText } from '@/core/text/time';
import { percentText } from '@/core/text/format';
import type { Figure } from '@/ui/frame/FigureRow.vue';
import type { TestSummary } from './api';

export const summaryFigures = ({ used, scoreRate, myRank }: TestSummary): Figure[] => [
  { name: '测评时间', value: durationText(used) },
  { name: '得分率', value: scoreRate === undefined ? undefined : percentText(scoreRate) },
  { name: '全网排名', value: myRank ? `第${myRank}名` : undefined },
];
