import { expect, it } from 'vitest';
import { useProfile } from '@/core/profile';
import { useUser } from '@/core/session';
import { serviceManager } from '@/core/storage';
import { platform } from '../../../../../tests/platform';
import { pupil } from '../../pupil';
import { askLesson, heldNow } from './lessonService';
import { scoreExploration } from './score';

const options = [{ id: 11, isRight: '1' }, { id: 12, isRight: '0' }, { id: 13, isRight: '1' }];
const choice = (...myAnswer: number[]) => ({ type: 6, question: [{ options, myAnswer }] });
const written = (...myAnswer: string[]) => ({ type: 3, question: [{ myAnswer }] });

it.each([
  ['the right options in any order', [choice(13, 11)], true, 2],
  ['a wrong option', [choice(12)], true, 1],
  ['nothing chosen', [choice()], true, 0],
  ['a text', [written('因为平行')], true, 1],
  ['no text in a closed question', [choice(13, 11), written()], true, 0],
  ['no text yet in an open question', [choice(13, 11), written()], false, 2],
])('gives points for %s', (_what, item, isClosed, score) => {
  expect(scoreExploration({ item }, { isClosed }).score).toBe(score);
});

it('asks about the lesson that is held, until the account signs out', async () => {
  useProfile().pupil = pupil;
  const signIn = () => useUser().loginEnd({ ssk: 'account', data: { uid: 1, utype: 2, bvssk: 'room' } });
  signIn();
  for (const route of ['class/getAllStudent', 'class/getExam', 'class/dispense']) platform.answer(`teachingV3/${route}`);
  heldNow.teachingID = 77;
  await askLesson('getAllStudent');
  await askLesson('getExam', { examID: 5, classID: 6 });
  await askLesson('dispenseResource', { value: 8 });
  serviceManager.clearCache();
  signIn();
  await askLesson('getAllStudent');
  expect(platform.calls.map(({ method, params: { teachingID, examID, classID } }) => [method, teachingID, examID, classID])).toEqual([
    ['GET', '77', undefined, undefined], ['GET', undefined, '5', undefined], ['POST', '77', undefined, undefined], ['GET', '0', undefined, undefined],
  ]);
});
