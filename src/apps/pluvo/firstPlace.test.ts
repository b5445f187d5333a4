import { expect, it } from 'vitest';
import { Role } from '@/core/session';
import { firstPlace } from './firstPlace';

const pupil = { utype: Role.pupil, schoolTypeID: 3, subSubjectID: 1, gradeID: 11, area: '杭州市' };

it.each([
  ['a senior pupil', pupil, 'main.home'],
  ['a younger pupil', { ...pupil, schoolTypeID: 2 }, 'single.unComplete'],
  ['a pupil whose stage is unknown', { ...pupil, schoolTypeID: undefined, subSubjectID: undefined }, 'main.home'],
  ['a teacher of younger pupils', { utype: Role.teacher, schoolTypeID: 2, subjectID: 2, area: '杭州市' }, 'main.home'],
])('%s', (_who, info, state) => expect(firstPlace(info).state).toBe(state));
