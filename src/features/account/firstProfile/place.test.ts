import { expect, it } from 'vitest';
import { Role } from '@/core/session';
import { placeByProfile } from './place';

const pupil = { utype: Role.pupil, schoolTypeID: 3, subSubjectID: 1, gradeID: 11, area: '杭州市' };
const teacher = { utype: Role.teacher, schoolTypeID: 3, subjectID: 2, area: '杭州市' };

it.each([
  ['a senior pupil', pupil, 'main.home'],
  ['without a stream', { ...pupil, subSubjectID: undefined }, 'single.setInfo'],
  ['without an area', { ...pupil, area: undefined }, 'single.setInfo'],
  ['a younger pupil', { ...pupil, schoolTypeID: 2, subSubjectID: undefined }, 'main.home'],
  ['a teacher', teacher, 'main.home'],
  ['a teacher without a subject', { ...teacher, subjectID: undefined }, 'single.setInfo'],
])('%s', (_who, info, state) => expect(placeByProfile(info).state).toBe(state));
