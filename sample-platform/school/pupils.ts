import { children, portraitOf } from './people';
import { chance } from './time';

/** A member of a class: one of the sample parents' children or a generated classmate. */
export interface Pupil {
  /** The classroom uid. */
  uid: number;
  /** A serial number, unique across both schools. It is part of the ids of the pupil's answers. */
  no: number;
  name: string;
  sex: number;
  portrait: string;
  /** The probability that the pupil answers a question correctly. */
  skill: number;
  punctuality: number;
  /** The participation points that the pupil typically earns in a lesson. */
  points: number;
}

const characters: Record<number, Pick<Pupil, 'skill' | 'punctuality' | 'points'>> = {
  52001: { skill: 0.82, punctuality: 0.86, points: 9 },
  62002: { skill: 0.92, punctuality: 1, points: 6 },
  52004: { skill: 0.7, punctuality: 0.6, points: 4 },
  62006: { skill: 0.74, punctuality: 0.9, points: 5 },
  52005: { skill: 0.76, punctuality: 0.95, points: 7 },
};

const surnames = [...'李王张刘陈杨黄赵吴周徐孙马朱胡郭何高林罗郑梁谢宋唐许韩冯邓曹彭曾肖田董袁潘蒋蔡余于杜叶程苏魏吕'];
const givenNames = [
  '子涵',
  '浩然',
  '梓萱',
  '宇轩',
  '欣怡',
  '俊杰',
  '雨欣',
  '博文',
  '思远',
  '佳琪',
  '一诺',
  '天佑',
  '可馨',
  '嘉豪',
  '若曦',
  '明轩',
  '诗琪',
  '泽宇',
  '语嫣',
  '志远',
  '晓彤',
  '文博',
  '静雯',
  '家乐',
  '梦瑶',
  '子轩',
  '雅婷',
  '睿',
  '悦',
  '晨曦',
  '书瑶',
  '凯',
  '心怡',
  '景行',
  '安琪',
  '昊天',
  '舒然',
  '立诚',
  '婉清',
  '逸飞',
  '紫薇',
  '海洋',
  '雪儿',
];

function pupil(uid: number, name: string, sex: number): Omit<Pupil, 'no'> {
  const usual = {
    skill: 0.55 + chance(uid, 1) * 0.42,
    punctuality: 0.7 + chance(uid, 2) * 0.3,
    points: Math.round(2 + chance(uid, 3) * 7),
  };
  return { uid, name, sex, portrait: portraitOf(uid), ...usual, ...characters[uid] };
}

/** Creates a year's pupils: the sample parents' children, plus generated classmates up to `size`. */
const year = (size: number, firstUid: number, own: number[]) => [
  ...own.map((uid) => {
    const { name, sex } = children.find(({ classroom }) => classroom?.uid === uid)!;
    return pupil(uid, name, sex);
  }),
  ...Array.from({ length: size - own.length }, (_, index) => {
    const place = firstUid + index;
    return pupil(
      place,
      surnames[(place * 7) % surnames.length]! + givenNames[(place * 5) % givenNames.length]!,
      1 + (index % 2),
    );
  }),
];

const years = {
  sixth: year(41, 54001, [52004]),
  eighth: year(46, 53001, [52001, 52005]),
  tenth: year(53, 63001, [62002, 62006]),
};

export const pupilsOf = (name: keyof typeof years) => years[name].map(({ uid }) => uid);

const pupils: Pupil[] = Object.values(years)
  .flat()
  .map((one, index) => ({ ...one, no: index + 1 }));
const byUid = new Map(pupils.map((one) => [one.uid, one]));

export const pupilWith = (uid: number) => byUid.get(Number(uid));
export const pupilNo = (no: number) => pupils[no - 1];
