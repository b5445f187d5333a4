import { beforeEach, expect, it } from 'vitest';
import { firstPlace } from './firstPlace';
import { signInOptions } from './options';

const pupil = { utype: 1, schoolTypeID: 3, subSubjectID: 1, gradeID: 11, area: '杭州市' };
const teacher = { utype: 2, schoolTypeID: 3, subjectID: 2, area: '杭州市' };

const senior = 3;

beforeEach(() => signInOptions.choose({ stages: [senior] }));

it.each([
  ['a senior pupil', pupil, 'main.home'],
  ['without a stream', { ...pupil, subSubjectID: undefined }, 'single.setInfo'],
  ['without an area', { ...pupil, area: undefined }, 'single.setInfo'],
  ['a pupil of a stage without a course', { ...pupil, schoolTypeID: 2 }, 'single.unComplete'],
  ['a pupil whose stage is unknown', { ...pupil, schoolTypeID: undefined, subSubjectID: undefined }, 'main.home'],
  ['a teacher', teacher, 'main.home'],
  ['a teacher without a subject', { ...teacher, subjectID: undefined }, 'single.setInfo'],
])('%s', (_who, info, state) => expect(firstPlace(info).state).toBe(state));

it('a younger pupil, where there is a course for every stage', () => {
  signInOptions.choose({});
  expect(firstPlace({ ...pupil, schoolTypeID: 2, subSubjectID: undefined }).state).toBe('main.home');
});
