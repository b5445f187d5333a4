import type { ClassroomHost } from '@/core/config/hosts';
import { useAppProfile } from '@/core/profile';
import {
  createService,
  dataOf,
  maybeNumber,
  maybeText,
  RequestFailure,
  shape,
  type Clean,
  type ID,
  type Params,
} from '@/core/requests';
import { trustHost } from '@/core/session';
import { wait } from '@/core/wait';
import type { Classroom } from '@/kits/pupil';
import { AnswerSceneCode } from '@/kits/questions/answering/submission';

/**
 * The separate servers that a school may name for hand-ins (`hw` homework, `se` class tests, `ex`
 * exams) and for scores. Where none is named, the school's own server is used.
 */
export const submitHosts = shape({
  hwSubmitHost: maybeText,
  seSubmitHost: maybeText,
  exSubmitHost: maybeText,
  submitScoreHost: maybeText,
  /** Autosave interval in seconds. */
  submitInterval: maybeNumber,
});

export type SubmitHosts = Clean<typeof submitHosts>;

/** Cached submit hosts, keyed by the school's server, because siblings may attend different schools. */
const known = new Map<string | undefined, SubmitHosts>();

export async function loadSubmitHosts({ account, request }: Classroom): Promise<SubmitHosts> {
  // Apps without a `BARE_HOST` send everything to the school's own server.
  if (!useAppProfile().hosts.some(({ name }) => name === 'BARE_HOST')) return {};
  const school = account.host;
  const cached = known.get(school);
  if (cached) return cached;
  const reply = await request
    .jsonp('submitExam/getHost', { _host: 'BARE_HOST' }, { retryCount: 10, retryInterval: 3000 })
    .catch(() => {
      throw new RequestFailure('transport', { msg: '网络连接失败,请稍后再试!' });
    });
  const hosts = dataOf(submitHosts, reply);
  known.set(school, hosts);
  return hosts;
}

const knownHosts = ({ account }: Classroom): SubmitHosts => known.get(account.host) ?? {};

/** True if the URL uses HTTPS or points to localhost. Other URLs are unsafe, because the requests carry the session. */
function isSafe(address: string) {
  try {
    const { protocol, hostname } = new URL(address);
    return protocol === 'https:' || (protocol === 'http:' && /^(localhost|127\.0\.0\.1|\[::1\])$/.test(hostname));
  } catch {
    return false;
  }
}

/** Posts to a submit host. Returns undefined if `host` is missing or unsafe; the caller then falls back to the school's own server. */
function post(classroom: Classroom, host: string | undefined, route: string, params: object, options?: object) {
  if (!host || !isSafe(host)) return undefined;
  trustHost(host);
  const service = createService<'BV_HOST'>({
    host: 'BV_HOST',
    prefixes: { BV_HOST: host },
    session: classroom.session,
  });
  return service.post(route, { ...params, _host: undefined }, options);
}

const submitFields = {
  [AnswerSceneCode.homework]: 'hwSubmitHost',
  [AnswerSceneCode.classTest]: 'seSubmitHost',
  [AnswerSceneCode.exam]: 'exSubmitHost',
} as const;

export type ClassroomScene = keyof typeof submitFields;

/** Hands in the answers; `data` is the submission as a JSON string. */
export const submitAnswers = (classroom: Classroom, scene: ClassroomScene, data: string) =>
  post(classroom, knownHosts(classroom)[submitFields[scene]], '/ae/submit?', { data }) ??
  classroom.request.post('sjob/submitExam2', { data });

/** The routes for sending a score, by who gives it. Each pair is [route on the score server, route on the school's own server]. */
const scoreRoutes = {
  pupil: ['/student/selfScore?', 'stuhomework/selfAppraise'],
  teacher: ['/teacher/correct?', 'job/teachAppraise'],
  examiner: ['/teacher/examination/correct?', 'correct/submitScore'],
} as const;

/** How long to wait for the submit hosts, in milliseconds, before sending a score to the school's own server. */
const patience = 3000;

const sendScore = (by: keyof typeof scoreRoutes) => async (classroom: Classroom, params: Params<ClassroomHost>) => {
  await Promise.race([loadSubmitHosts(classroom).catch(() => {}), wait(patience)]);
  const [serverRoute, platformRoute] = scoreRoutes[by];
  const retryOptions = { retryCount: 3, retryInterval: 2000 };
  return (
    post(classroom, knownHosts(classroom).submitScoreHost, serverRoute, params, retryOptions) ??
    classroom.request.post(platformRoute, params, retryOptions)
  );
};

/** Sends the pupil's self-score for an answer. A parent may enter it on the pupil's behalf. */
export const selfAppraise = (classroom: Classroom, aexid: ID, score: number) =>
  sendScore('pupil')(classroom, { _host: 'BV3_HOST', appraise: [[{ aexid, score }]] });

/**
 * Sends a teacher's scores for a homework; `params` must already be in the
 * platform's format. `examinationAppraise` below sends exam scores.
 */
export const teachAppraise = sendScore('teacher');
export const examinationAppraise = sendScore('examiner');
