import { expect, it } from 'vitest';
import { firstPlace } from './firstPlace';

const pupil = { schoolTypeID: 3, gradeID: 10, areaID: 330102 };

it.each([
  ['a senior pupil without a stream', pupil, 'main.home'],
  ['a pupil without a region', { ...pupil, areaID: undefined }, 'single.setInfo'],
  ['a pupil whose missing region arrives as "0"', { ...pupil, areaID: '0' }, 'single.setInfo'],
  ['a pupil without a grade', { ...pupil, gradeID: undefined }, 'single.setInfo'],
])('picks the first screen for %s', (_who, info, state) => expect(firstPlace(info).state).toBe(state));
