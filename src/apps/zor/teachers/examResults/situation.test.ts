import { expect, it, vi } from 'vitest';
import { useAppProfile } from '@/core/profile';
import { useUser } from '@/core/session';
import { fakeNavigation } from '../../../../../tests/fakeNavigation';
import { openScreen } from '../../../../../tests/openScreen';
import { platform } from '../../../../../tests/platform';
import { pupil } from '../../pupil';
import SituationScreen from './SituationScreen.vue';
import { openedScores } from './standings';

it("ranks by the displayed exam's scores, even if the reply for an earlier exam arrives late", async () => {
  fakeNavigation();
  useAppProfile().pupil = pupil;
  useUser().loginEnd({ ssk: 'account', data: { uid: 1, utype: 2, bvssk: 'room' } });
  const scores = (score: number) => ({ data: { examScore: 100, result: [{ uid: 4, classID: 1, score }] } });
  let arrive = () => {};
  platform.answer('tms/exam/getResult', ({ params }) =>
    params.examinationRecordID === '1'
      ? new Promise((resolve) => {
          arrive = () => resolve(scores(10));
        })
      : scores(90),
  );
  const left = openScreen(SituationScreen, { id: '1', examinationID: '1' });
  await vi.waitFor(() => expect(platform.calls).toHaveLength(1));
  left.close();
  const { root } = openScreen(SituationScreen, { id: '2', examinationID: '2' });
  const row = () => [...root.querySelectorAll('button')].find((button) => button.textContent!.includes('成绩单'));
  await vi.waitFor(() => expect(row()).toBeDefined());
  arrive();
  await new Promise((resolve) => setTimeout(resolve, 20));
  row()!.click();
  expect(openedScores.value).toMatchObject([{ score: 90 }]);
});
