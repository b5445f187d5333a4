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
  // A result can be sent to a teacher only if it belongs to the opened test and that test is the pupil's own practice (type 0).
  canSend: (_paper, aeid) => sameId(openedTest.value?.aeid, aeid) && openedTest.value?.type === 0,
  isTitled: true,
  hasDiagnosis: true,
  scoresOnce: true,
  wraps: true,
  help: helpMembership,
};
