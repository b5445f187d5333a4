import { expect, it } from 'vitest';
import { Role } from '@/core/session';
import { firstPlace } from './firstPlace';

const pupil = { utype: Role.pupil, schoolTypeID: 3, subSubjectID: 1, gradeID: 11, area: '杭州市' };

it.each([
  ['a senior high school pupil', pupil, 'main.home'],
  ['a pupil at a school stage above senior high school', { ...pupil, schoolTypeID: 4 }, 'main.home'],
  ['a junior high school pupil', { ...pupil, schoolTypeID: 2 }, 'single.unComplete'],
  [
    'a pupil whose school stage is unknown',
    { ...pupil, schoolTypeID: undefined, subSubjectID: undefined },
    'main.home',
  ],
  ['a junior high school teacher', { utype: Role.teacher, schoolTypeID: 2, subjectID: 2, area: '杭州市' }, 'main.home'],
])('picks the first screen for %s', (_who, info, state) => expect(firstPlace(info).state).toBe(state));
