import {
  dataOf,
  flag,
  id,
  listOf,
  maybe,
  maybeId,
  maybeNumber,
  number,
  shape,
  text,
  type Clean,
  type ID,
} from '@/core/requests';
import { pupil } from '@/kits/pupil';

/** The chapters of the pupil's course. `award` is the number of medals won in a chapter, out of five. */
export const achievementList = shape({
  list: listOf(shape({ scheduleID: id, title: text, status: flag, award: number })),
});

const test = maybe(shape({ scoreRate: maybeNumber, rank: number, aeid: maybeId }));
const stage = maybe(shape({ scoreRate: number, award: number }));
export const chapterAchievement = shape({
  title: text,
  award: number,
  profile: test,
  base: stage,
  enhance: stage,
  synthesis: test,
});
export type ChapterAchievement = Clean<typeof chapterAchievement>;

/** The results of each section in one learning stage of a chapter (consolidation or strengthening). */
export const stageAchievement = shape({
  scoreRate: maybeNumber,
  record: listOf(shape({ title: text, tagID: maybeId, aeid: maybeId, scoreRate: maybeNumber })),
});
export type StageAchievement = Clean<typeof stageAchievement>;
export type SectionResult = StageAchievement['record'][number];

const ask = (action: string, scheduleID?: ID) => pupil.request.jsonp(`achievement/${action}`, { scheduleID });

export const getAchievements = async () => dataOf(achievementList, await ask('situation')).list;
export const getChapterAchievement = async (scheduleID?: ID) =>
  dataOf(chapterAchievement, await ask('detail', scheduleID));
export const getStageAchievement = async (kind: 'base' | 'enhance', scheduleID?: ID) =>
  dataOf(stageAchievement, await ask(kind, scheduleID));
