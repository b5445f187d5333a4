/*
 * Supplies fixed photo albums for class 301, with dates worked out anew on each call to `albums`.
 */
import { at } from './time';

export interface Album {
  id: number;
  classID: number;
  name: string;
  teacher: number;
  created: number;
  photos: string[];
}

/**
 * `{origin}` has no `$`, so it stays in the URL as literal text: `prize` gives
 * `{origin}/files/album/prize.svg`.
 */
const photos = (...names: string[]) => names.map((name) => `{origin}/files/album/${name}.svg`);

/** Creates the classes' photo albums, the latest first. */
export const albums = (): Album[] => [
  {
    id: 7001,
    classID: 301,
    name: '秋季运动会',
    teacher: 3001,
    created: at(-1, '16:20'),
    photos: photos('relay', 'football', 'prize', 'picnic'),
  },
  {
    id: 7002,
    classID: 301,
    name: '湿地公园研学',
    teacher: 3001,
    created: at(-30, '15:00'),
    photos: photos('picnic', 'football'),
  },
  { id: 7003, classID: 301, name: '开学第一天', teacher: 3001, created: at(-95, '09:00'), photos: photos('prize') },
];
