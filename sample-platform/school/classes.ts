/*
 * Holds the fixed classes as module data and looks them up by class or group id, by pupil or by
 * teacher. The lookups return the shared objects themselves, so changing a result changes the
 * class for later callers too. They convert the given id with `Number`, so numeric strings also
 * match.
 */
import { pupilsOf } from './pupils';
import type { SubjectID } from './subjects';

export interface SchoolClass {
  id: number;
  name: string;
  school: string;
  gradeID: number;
  schoolTypeID: number;
  groups: { id: number; name: string }[];
  /** The pupils' classroom uids. */
  pupils: number[];
  /** One entry for each subject: its teacher, the weekdays of its lessons (1 is Monday), and the period of the day. */
  timetable: { subject: SubjectID; teacher: number; days: number[]; period: number }[];
}

/**
 * Group ids extend the class id by one digit: class 301 gets 3011 and 3012. `classWith` searches
 * both kinds of id, so a new class must not reuse a group's id.
 */
const groups = (classID: number) =>
  ['第一小组', '第二小组'].map((name, index) => ({ id: classID * 10 + index + 1, name }));

/**
 * Used by two classes: 301 takes the whole list, and 302 takes pupil 52001 plus those at index 2,
 * 5, 8 and so on.
 */
const eighthGrade = pupilsOf('eighth');

export const classes: SchoolClass[] = [
  {
    id: 301,
    name: '八年级（3）班',
    school: '青禾实验学校',
    gradeID: 8,
    schoolTypeID: 2,
    groups: groups(301),
    pupils: eighthGrade,
    timetable: [
      { subject: 1, teacher: 3001, days: [1, 3, 4], period: 1 },
      { subject: 2, teacher: 3002, days: [1, 2, 4, 5], period: 2 },
      { subject: 3, teacher: 3003, days: [2, 5], period: 3 },
      { subject: 4, teacher: 3004, days: [3, 5], period: 5 },
    ],
  },
  {
    id: 302,
    name: '数学兴趣班',
    school: '青禾实验学校',
    gradeID: 8,
    schoolTypeID: 2,
    groups: [],
    pupils: eighthGrade.filter((uid, index) => uid === 52001 || index % 3 === 2),
    timetable: [{ subject: 2, teacher: 3002, days: [3], period: 8 }],
  },
  {
    id: 1012,
    name: '高一（12）班',
    school: '梧桐中学',
    gradeID: 10,
    schoolTypeID: 3,
    groups: groups(1012),
    pupils: pupilsOf('tenth'),
    timetable: [
      { subject: 1, teacher: 3101, days: [2, 4], period: 1 },
      { subject: 2, teacher: 3102, days: [1, 3, 5], period: 2 },
      { subject: 3, teacher: 3103, days: [1, 4], period: 4 },
      { subject: 4, teacher: 3104, days: [2, 3, 5], period: 6 },
    ],
  },
  {
    id: 602,
    name: '六年级（2）班',
    school: '青禾实验学校',
    gradeID: 6,
    schoolTypeID: 1,
    groups: groups(602),
    pupils: pupilsOf('sixth'),
    timetable: [
      { subject: 1, teacher: 3201, days: [1, 4], period: 1 },
      { subject: 2, teacher: 3202, days: [2, 5], period: 2 },
    ],
  },
];

/** Finds a class by its own id or by the id of one of its groups. */
export const classWith = (id: number) =>
  classes.find((one) => one.id === Number(id) || one.groups.some((group) => group.id === Number(id)));

/**
 * A pupil can be in several classes: 52001, if in the eighth-grade list, gets 301 before 302,
 * following the order of `classes`.
 */
export const classesOf = (pupil: number) => classes.filter(({ pupils }) => pupils.includes(Number(pupil)));

export const classesTaughtBy = (teacher: number) =>
  classes.filter(({ timetable }) => timetable.some((lesson) => lesson.teacher === Number(teacher)));
