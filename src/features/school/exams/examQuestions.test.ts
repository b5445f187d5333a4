import { beforeEach, expect, it, vi } from 'vitest';
import { useAppProfile } from '@/core/profile';
import { useUser } from '@/core/session';
import { ownPupil, pupil } from '@/kits/pupil';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { openScreen } from '../../../../tests/openScreen';
import { platform } from '../../../../tests/platform';
import ExamQuestionsScreen from './ExamQuestionsScreen.vue';
import { openedReport, reportQuestions } from './openedReport';
import { examsOptions } from './options';

beforeEach(() => {
  fakeNavigation();
  useAppProfile().pupil = { ...ownPupil };
  examsOptions.choose({});
  useUser().loginEnd({ ssk: 'a', data: { uid: 1 } });
  Object.assign(useUser().info!, { bvinfo: { uid: 1, ssk: 's', host: 'https://east.test' } });
});

it('reloads the questions of the open report after a page reload', async () => {
  const exercise = [
    { id: 1, text: '声音的特性', item: [] },
    { id: 2, text: '光的折射', item: [] },
  ];
  platform.answer('tms/exam/getExamReport', { data: { exam: { serieses: [{ exercise }] } } });
  openedReport.value = { id: 9024, uid: 53004, child: pupil.uid };
  reportQuestions.value = undefined;
  const { root } = openScreen(ExamQuestionsScreen, { index: '1' });
  await vi.waitFor(() => expect(root.textContent).toContain('第2题，共2题'));
  await vi.waitFor(() => expect(root.textContent).toContain('光的折射'));
  expect(platform.calls[0]!.params).toMatchObject({ examinationRecordID: '9024', uid: '53004' });
});
