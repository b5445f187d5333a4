import { percentText } from '@/core/text/format';
import { durationText } from '@/core/text/time';
import type { CardLook } from '@/kits/questions/question/cardLook';
import { masteredFrom } from '@/kits/reports/bands';
import type { Figure } from '@/ui/frame/FigureRow.vue';
import type { Tone } from '@/ui/list/StatusTag.vue';
import { Mastery } from './api';
import { reviewCourseOptions } from './options';

type Look = { text: string; tone?: Tone };

export const rankNames = ['欠佳', '中等', '良好', '优秀', '杰出'];
export const rankName = (rank: number) => rankNames[rank - 1];

const masteryLooks: Record<number, Look> = {
  [Mastery.open]: { text: '未掌握', tone: 'red' },
  [Mastery.mastered]: { text: '已掌握', tone: 'green' },
  [Mastery.running]: { text: '进行中', tone: 'blue' },
};
export const masteryLook = (status?: number): Look => masteryLooks[status ?? -1] ?? { text: '' };

/** Returns a section's `Mastery`, derived from its score rate if the platform sends no status. */
export const standingOf = ({ status, scoreRate }: { status?: number; scoreRate?: number }) =>
  status ?? (scoreRate === undefined ? undefined : Number(scoreRate >= masteredFrom ? Mastery.mastered : Mastery.open));

const markLooks: Record<number, CardLook> = { 0: 'wrong', 1: 'right', 3: 'wrong', 4: 'half' };
/** An answer in a report. `right` is its result: 1 right, 0 or 3 wrong, 4 half right. The platform may omit it. */
export interface Marked {
  right?: number;
}

export const marksOf = (situation: Marked[]) =>
  situation.map(({ right }, index) => ({ number: index + 1, look: markLooks[right ?? -1] }));

/** Counts the weak knowledge points that are now mastered. A point without a score rate counts as mastered. */
export const conquered = (points: { scoreRate?: number }[]) =>
  points.filter(({ scoreRate = masteredFrom }) => scoreRate >= masteredFrom).length;

interface Counts {
  right?: number;
  half?: number;
  wrong?: number;
}

/**
 * Builds a function that counts a report's answers by result, using `count`. That
 * function returns an empty object if any answer has no result.
 */
const countedBy =
  (count: (marked: (mark: number) => number, total: number) => Counts) =>
  (situation: Marked[]): Counts =>
    situation.some(({ right }) => right === undefined)
      ? {}
      : count((mark) => situation.filter(({ right }) => right === mark).length, situation.length);

/** Counts the answers: result 1 is right, 3 is wrong, and any other result counts as half right. */
export const countsOf = countedBy((marked, total) => ({
  right: marked(1),
  wrong: marked(3),
  half: total - marked(1) - marked(3),
}));

/** Counts the answers of a practice outside the review course: result 1 is right, 4 is half right, and any other result counts as wrong. */
export const countsOfRun = countedBy((marked, total) => ({
  right: marked(1),
  half: marked(4) || undefined,
  wrong: total - marked(1) - marked(4),
}));

/** Returns the figures for practice time and score, leaving out missing ones. `duration` is in seconds. */
export const practiceFigures = ({ duration, score }: { duration?: number; score?: number }): Figure[] => [
  ...(duration === undefined ? [] : [{ name: '练习时间', value: durationText(duration) }]),
  ...(score === undefined ? [] : [{ name: '得分', value: `${score}分` }]),
];

/** Returns the figures for a result's rating and its comparison with all users of the course. */
export function rankFigures({
  rank,
  beatUserRate,
  siteRank,
}: {
  rank: number;
  beatUserRate?: number;
  siteRank: number;
}): Figure[] {
  const compared =
    reviewCourseOptions.chosen.comparedBy === 'siteRank'
      ? { name: '全网排名', value: siteRank ? `第${siteRank}名` : undefined }
      : { name: '击败用户', value: beatUserRate === undefined ? undefined : percentText(beatUserRate) };
  return [{ name: '等级', value: rankName(rank) }, compared].filter(({ value }) => value !== undefined);
}

export const practiceLook = (status: number): Look => {
  if (status === 0) return { text: '进行中', tone: 'blue' };
  return status === 1 ? { text: '已完成', tone: 'green' } : { text: '最近练习' };
};

export const topicLook = (status?: number): Look => {
  if (status === undefined) return { text: '' };
  if (status === 0) return { text: '未开始' };
  return status === 1 ? { text: '已完成', tone: 'green' } : { text: '进行中', tone: 'blue' };
};
