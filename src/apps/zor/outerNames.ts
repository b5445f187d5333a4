import type { StateName } from '@/core/navigation/types';
import { features } from './features';

const states = features.flatMap(({ states: own }) => Object.keys(own)) as StateName[];

const named = (nameOf: (screen: string) => string) =>
  Object.fromEntries(states.map((state) => [`tab.${nameOf(state.replace(/^main\./, ''))}`, state]));

/**
 * Maps the names by which our other apps open zor's screens to zor's states. For example, `tab.examList` and
 * `tab.stuExamList` both map to `main.examList`. `stu` marks a pupil's screen, `par` a parent's.
 */
export const outerNames: Record<string, StateName> = {
  ...named((screen) => `stu${screen[0]!.toUpperCase()}${screen.slice(1)}`),
  ...named((screen) => screen),
  'tab.main': 'main.home',
  'tab.parHomework': 'main.stuHomework',
  'tab.parHomeworkAll': 'main.homeworkAll',
  'tab.parWeekPerformance': 'main.weekPerform',
  'tab.parWpGo': 'main.weekPerformSend',
};
