import { expect, it } from 'vitest';
import { Role } from '@/core/session';
import { placeByProfile } from './place';

const pupil = { utype: Role.pupil, schoolTypeID: 3, subSubjectID: 1, gradeID: 11, area: '杭州市' };
const teacher = { utype: Role.teacher, schoolTypeID: 3, subjectID: 2, area: '杭州市' };

it.each([
  ['a senior pupil with a complete profile goes home', pupil, 'main.home'],
  ['a senior pupil without a stream gets the profile form', { ...pupil, subSubjectID: undefined }, 'single.setInfo'],
  ['a pupil without an area gets the profile form', { ...pupil, area: undefined }, 'single.setInfo'],
  ['a junior pupil needs no stream', { ...pupil, schoolTypeID: 2, subSubjectID: undefined }, 'main.home'],
  ['a teacher', teacher, 'main.home'],
  ['a teacher without a subject gets the profile form', { ...teacher, subjectID: undefined }, 'single.setInfo'],
])('%s', (_who, info, state) => expect(placeByProfile(info).state).toBe(state));
