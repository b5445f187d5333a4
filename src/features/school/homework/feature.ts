import type { ScreenLoader, Screens } from '@/core/navigation';
import { homeworkOptions, type HomeworkOptions } from './options';

const states = {
  'main.homeworkAll': '/homeworkAll?uid&schoolTypeID&type',
  'main.homeworkDetail': '/homeworkDetail?assignmentId&name&uid',
} as const;

const screens: Screens<typeof states> = {
  'main.homeworkAll': () => import('./AllHomeworkScreen.vue'),
  'main.homeworkDetail': () => import('./HomeworkScreen.vue'),
};

/** The homework detail screen and the list of all homework of a class. */
export function homework(options: Partial<HomeworkOptions> = {}) {
  homeworkOptions.choose({ ...homeworkOptions.chosen, ...options });
  return { states, screens };
}

const openScreen: ScreenLoader = () => import('./OpenHomeworkScreen.vue');

/** Creates the feature for the list of unfinished homework. Each app passes its own state name and URL path. */
export const openHomework = <Name extends string, Address extends string>(name: Name, address: Address) => ({
  states: { [name]: address } as Record<Name, Address>,
  screens: { [name]: openScreen } as Record<Name, ScreenLoader>,
});

const boardStates = { 'main.homeworkTalk': '/homeworkTalk?assignmentID&classID&type' } as const;
const boardScreens: Screens<typeof boardStates> = { 'main.homeworkTalk': () => import('./QuestionsScreen.vue') };

/** The message board where parents ask the teacher about a homework. */
export const homeworkBoard = { states: boardStates, screens: boardScreens };
