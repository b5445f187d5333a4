/*
 * Serves the fixed lists behind pickers: areas, school types with their subjects, and banks. The
 * replies are built from constants, so these routes read nothing from the call and are open to
 * anybody. The area tree has a second use: `areaName` looks up ids in the same data that the
 * picker receives, so both agree on what an id means.
 */
import type { places as placesOfExampapers } from '@/features/academy/examPapers/api';
import type { areaList, bankList, subjectsByStage } from '@/ui/pickers/scrollSelect';
import { subjects, subjectsOfSchool } from '../school/subjects';
import type { Reply, Routes } from '../types';

/**
 * Numbers the titles consecutively from `firstID`: 330100 with two titles gives 330100 and 330101.
 * Inserting a title in the middle changes the ids of those after it.
 */
const named = (firstID: number, ...titles: string[]) => titles.map((title, index) => ({ id: firstID + index, title }));

const [hangzhou, ningbo] = named(330100, '杭州市', '宁波市');
const [guangzhou, dongguan] = named(440100, '广州市', '东莞市');

/**
 * `city` and `country` are lists even where there is nothing to choose, so `areaName` can go
 * through them without checks.
 */
const provinces = [
  {
    id: 330000,
    title: '浙江省',
    city: [
      { ...hangzhou!, country: named(330102, '上城区', '拱墅区', '西湖区', '滨江区') },
      { ...ningbo!, country: named(330203, '海曙区', '江北区') },
    ],
  },
  {
    id: 440000,
    title: '广东省',
    city: [
      { ...guangzhou!, country: named(440103, '荔湾区', '越秀区', '天河区') },
      { ...dongguan!, country: [] },
    ],
  },
  { id: 710000, title: '台湾省', city: [] },
];

/** Returns an area's full name, from the province down, as stored in accounts. */
export function areaName(areaID: unknown) {
  // Flattens the three levels into one list in which each name already contains its parents:
  // 330103 becomes '浙江省杭州市拱墅区'.
  const places = provinces.flatMap((province) => [
    { id: province.id, name: province.title },
    ...province.city.flatMap((city) => [
      { id: city.id, name: province.title + city.title },
      ...city.country.map(({ id, title }) => ({ id, name: province.title + city.title + title })),
    ]),
  ]);
  // An unknown or missing id gives an empty string.
  return places.find(({ id }) => id === Number(areaID))?.name ?? '';
}

export const routes: Routes = {
  'selvo|tsapi/system/getArea': {
    for: 'anybody',
    answer: (): Reply<typeof placesOfExampapers> & Reply<typeof areaList> => ({
      data: { area: { province: provinces } },
    }),
  },

  'selvo/system/getSchtSubjMap': {
    for: 'anybody',
    answer: (): Reply<typeof subjectsByStage> => ({
      data: {
        schoolTypes: ['小学', '初中', '高中'].map((title, index) => ({
          id: index + 1,
          title,
          subjects: subjectsOfSchool[index + 1]!.map((id) => ({ id, title: subjects[id] })),
        })),
      },
    }),
  },

  'selvo/withdraw/getUnionPayList': {
    for: 'anybody',
    answer: (): Reply<typeof bankList> => ({
      data: {
        list: [
          '中国工商银行',
          '中国农业银行',
          '中国银行',
          '中国建设银行',
          '交通银行',
          '招商银行',
          '中国邮政储蓄银行',
        ].map((name, index) => ({ id: index + 1, name })),
      },
    }),
  },
};
