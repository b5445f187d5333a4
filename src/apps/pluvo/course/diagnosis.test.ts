import { expect, it, vi } from 'vitest';
import { useUser } from '@/core/session';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { openScreen } from '../../../../tests/openScreen';
import { platform } from '../../../../tests/platform';
import '../features';
import { DiagnosisType } from './api';
import DiagnosisStartScreen from './DiagnosisStartScreen.vue';

const { first, repeated } = DiagnosisType;

it.each([
  ['the answer sheet of the first diagnosis', first, null, 'main.do'],
  ['its report if it was taken since', first, { aeid: 7 }, 'main.assessmentReport'],
  ['its self-scoring if scores are missing', first, { aeid: 7, needToSelf: 1 }, 'main.stuTestSelf'],
  ['the answer sheet of the repeated diagnosis', repeated, { aeid: 7 }, 'main.do'],
  ['the report if both were taken', repeated, { aeid: 7, hasEndTest: 1 }, 'main.assessmentReport'],
])('开始诊断 opens %s', async (_, typeID, data, state) => {
  useUser().loginEnd({ ssk: 'pupil', data: { uid: 9 } });
  const go = fakeNavigation();
  platform.answer('selvo/evaluation/getScheduleExam', { data: { id: 5 } });
  platform.answer('selvo/evaluation/isDoneTaskScheduleResource', { data } as object);
  const { root } = openScreen(DiagnosisStartScreen, { scheduleID: '1', typeID: String(typeID) });
  const button = await vi.waitUntil(() =>
    [...root.querySelectorAll('button')].find(({ textContent }) => textContent.includes('开始诊断')),
  );
  button.click();
  await vi.waitFor(() => expect(go).toHaveBeenCalledWith(state, expect.anything(), { replace: true }));
});
