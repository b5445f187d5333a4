import { sameId } from '@/core/requests';
import { openedTest } from '@/features/school/answerSheet/openedTest';
import type { ResultsOptions } from '@/features/school/testResults/options';
import { helpMembership } from '../../helpMembership/offerHelp';

export const resultsWork: Partial<ResultsOptions> = {
  routes: {
    paper: ({ aeid, uid }) => ['exam/detailTopic', { aeid, uid }],
    answer: ({ aqid, uid }) => ['exercise/detail', { _host: 'IAS_HOST', aqid, uid }],
    exercise: ({ id: eid, uid }) => ['exercise/getExercise', { _host: 'IAS_HOST', eid, uid }],
  },
  // The pupil can send a result to a teacher only for the test that is currently open, and only if that test is self-practice (type 0).
  canSend: (_paper, aeid) => sameId(openedTest.value?.aeid, aeid) && openedTest.value?.type === 0,
  isTitled: true,
  hasDiagnosis: true,
  scoresOnce: true,
  wraps: true,
  help: helpMembership,
};
