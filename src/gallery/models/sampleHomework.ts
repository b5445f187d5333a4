/** Fake homework data for the gallery's example screens. This file takes the place of a feature's `api.ts`. */
import type { Tone } from '@/ui/list/StatusTag.vue';

export interface Homework {
  id: number;
  title: string;
  subject: string;
  teacher: string;
  /** The deadline, as a timestamp in milliseconds. */
  end: number;
  state: 'open' | 'handedIn' | 'marked';
}

/**
 * The id equals the place in the list, which `listHomework` relies on; 0 stands for all subjects.
 */
export const subjects = ['全部学科', '语文', '数学', '英语'].map((name, id) => ({ id, name }));

export const stateTexts: Record<Homework['state'], { status: string; tone: Tone }> = {
  open: { status: '未提交', tone: 'orange' },
  handedIn: { status: '待批改', tone: 'blue' },
  marked: { status: '已批改', tone: 'green' },
};

/**
 * Six titles in the order Chinese, mathematics, English, twice over: subjects repeat every three,
 * so each title keeps a fitting one.
 */
const titles = [
  '《岳阳楼记》课后练习',
  '一次函数的图象与性质',
  'Unit 7 单词听写与阅读理解',
  '作文：记一件难忘的事',
  '全等三角形的判定：错题订正',
  'Unit 7 完形填空',
];
const teachers = ['李老师', '王老师', '周老师'];
const hour = 3_600_000;
const now = Date.now();

/**
 * Deadlines lie 17 hours apart and fall with the id: 0 ends in 34 hours, 2 right now, 3 ended 17
 * hours ago. Ids 0 to 2 are open, 3 and 4 handed in, the rest marked.
 */
const all: Homework[] = Array.from({ length: 46 }, (_, id) => ({
  id,
  title: titles[id % titles.length]!,
  subject: subjects[(id % 3) + 1]!.name,
  teacher: teachers[id % 3]!,
  end: now - (id - 2) * 17 * hour,
  state: id < 3 ? 'open' : id < 5 ? 'handedIn' : 'marked',
}));

/**
 * Half a second of delay makes the screens go through their loading state.
 */
const answer = <T>(value: T) => new Promise<T>((resolve) => setTimeout(() => resolve(value), 500));

/**
 * Filters before it cuts out the page, so `start` counts within the subject; past the end the list
 * is empty.
 */
export const listHomework = (subjectID: number, start: number, length: number) =>
  answer(all.filter(({ subject }) => !subjectID || subject === subjects[subjectID]!.name).slice(start, start + length));

/**
 * Resolves with undefined for an unknown id.
 */
export const getHomework = (id: number) => answer(all.find((homework) => homework.id === id));

/**
 * Stores nothing and succeeds after the same delay.
 */
export const saveLeave = (_leave: object) => answer(undefined);
