import type { ClassroomHost } from '@/core/config/hosts';
import { featureOptions } from '@/core/featureOptions';
import type { Link } from '@/core/navigation';
import type { ID, Params } from '@/core/requests';
import type { AnsweredPaper } from './answeredPaper';

type Call = [route: string, params: Params<ClassroomHost>];

/** Routes and parameters for loading an answered paper, an answered question and an unanswered exercise. */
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
  /** If true, the header shows the paper's name. */
  isTitled?: boolean;
  /** If true, the result screen has a button for the knowledge diagnosis. */
  hasDiagnosis?: boolean;
  /** If true, swiping past the last question wraps around to the first. */
  wraps?: boolean;
  /** If true, the pupil can self-score an answer only while it has no score at all, so a self-score cannot be changed. */
  scoresOnce?: boolean;
  /**
   * Optional extra help with the questions, which the user has to obtain first.
   * - `isOffered`: returns true while the user doesn't have the help
   * - `offer`: shows the offer, and resolves with true if the user has obtained the help
   */
  help?: { isOffered: () => boolean; offer: () => Promise<boolean | undefined> };
  /** Returns the link to the exam analysis, which compares the pupil with the class and the year group. */
  analysis?: (params: Address) => Link;
  /** Returns the link to the classmates' answers to an item. */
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
