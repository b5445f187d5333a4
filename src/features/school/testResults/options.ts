import type { ClassroomHost } from '@/core/config/hosts';
import { featureOptions } from '@/core/featureOptions';
import type { Link } from '@/core/navigation';
import type { ID, Params } from '@/core/requests';
import type { AnsweredPaper } from './answeredPaper';

type Call = [route: string, params: Params<ClassroomHost>];

/** Where the platform has answered papers, their questions, and questions that nobody answered. */
interface ResultRoutes {
  paper: (wanted: { aeid?: ID; sceneID?: ID; uid?: ID }) => Call;
  answer: (wanted: { aqid: ID; uid?: ID }) => Call;
  exercise: (wanted: { id?: ID; examID?: ID; uid?: ID }) => Call;
}

type Address = Record<string, ID | boolean | undefined>;

export interface ResultsOptions {
  routes: ResultRoutes;
  /** Whether a result may be sent to a teacher. */
  canSend: (paper: AnsweredPaper, aeid?: ID) => boolean;
  /** The paper's name stands in the header. */
  isTitled?: boolean;
  /** A result leads to the diagnosis of its knowledge points. */
  hasDiagnosis?: boolean;
  /** The first question follows the last. */
  wraps?: boolean;
  /** The pupil scores an answer once, and only where nobody else has. */
  scoresOnce?: boolean;
  /** More help than everybody gets: whether it is still to be had, and the way to it, which tells whether it is theirs now. */
  help?: { isOffered: () => boolean; offer: () => Promise<boolean | undefined> };
  /** How an exam went beside others'. */
  analysis?: (params: Address) => Link;
  /** Classmates' answers to an item. */
  classmates?: (params: Address) => Link;
}

export const resultsOptions = featureOptions<ResultsOptions>({
  routes: {
    paper: (wanted) => ['exam/answerExamSituation', { _host: 'DS2_HOST', ...wanted }],
    answer: (wanted) => ['exam/answerExercise', { _host: 'DS2_HOST', ...wanted }],
    exercise: ({ id: exid, ...wanted }) => ['exam/getExercise', { _host: 'DS2_HOST', exid, ...wanted }],
  },
  canSend: ({ scanExamType }) => scanExamType === 2,
});
