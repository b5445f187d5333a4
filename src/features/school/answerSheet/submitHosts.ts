import type { ClassroomHost } from '@/core/config/hosts';
import { useProfile } from '@/core/profile';
import { createService, dataOf, maybeNumber, maybeText, RequestFailure, shape, type Clean, type ID, type Params } from '@/core/requests';
import { trustHost } from '@/core/session';
import { wait } from '@/core/wait';
import type { Classroom } from '@/kits/pupil';
import { AnswerSceneCode } from '@/kits/questions/answering/submission';

/** The servers to which a school's platform wants answers and scores sent; those it does not name are its own. */
export const submitHosts = shape({
  hwSubmitHost: maybeText,
  seSubmitHost: maybeText,
  exSubmitHost: maybeText,
  submitScoreHost: maybeText,
  /** Seconds between two saves. */
  submitInterval: maybeNumber,
});

export type SubmitHosts = Clean<typeof submitHosts>;

/** By the school's server: a child of another school has others. */
const known = new Map<string | undefined, SubmitHosts>();

export async function loadSubmitHosts({ account, request }: Classroom): Promise<SubmitHosts> {
  // Some apps send everything to the platform itself.
  if (!useProfile().hosts.some(({ name }) => name === 'BARE_HOST')) return {};
  const school = account.host;
  const cached = known.get(school);
  if (cached) return cached;
  const reply = await request.jsonp('submitExam/getHost', { _host: 'BARE_HOST' }, { retryCount: 10, retryInterval: 3000 }).catch(() => {
    throw new RequestFailure('transport', { msg: '网络连接失败,请稍后再试!' });
  });
  const hosts = dataOf(submitHosts, reply);
  known.set(school, hosts);
  return hosts;
}

const knownHosts = ({ account }: Classroom): SubmitHosts => known.get(account.host) ?? {};

/** Sessions travel there: only over a secure line, or within this machine. */
function isSafe(address: string) {
  try {
    const { protocol, hostname } = new URL(address);
    return protocol === 'https:' || (protocol === 'http:' && /^(localhost|127\.0\.0\.1|\[::1\])$/.test(hostname));
  } catch {
    return false;
  }
}

/** Posts to a server that the platform has named, or to the platform itself. */
function post(classroom: Classroom, host: string | undefined, route: string, params: object, options?: object) {
  if (!host || !isSafe(host)) return undefined;
  trustHost(host);
  const service = createService<'BV_HOST'>({ host: 'BV_HOST', prefixes: { BV_HOST: host }, session: classroom.session });
  return service.post(route, { ...params, _host: undefined }, options);
}

const submitFields = {
  [AnswerSceneCode.homework]: 'hwSubmitHost',
  [AnswerSceneCode.classTest]: 'seSubmitHost',
  [AnswerSceneCode.exam]: 'exSubmitHost',
} as const;

export type ClassroomScene = keyof typeof submitFields;

/** Hands answers in, as a JSON text. */
export const submitAnswers = (classroom: Classroom, scene: ClassroomScene, data: string) =>
  post(classroom, knownHosts(classroom)[submitFields[scene]], '/ae/submit?', { data })
  ?? classroom.request.post('sjob/submitExam2', { data });

/** Who gives a score: where it goes on the score server, and on the platform itself. */
const scoreRoutes = {
  pupil: ['/student/selfScore?', 'stuhomework/selfAppraise'],
  teacher: ['/teacher/correct?', 'job/teachAppraise'],
  examiner: ['/teacher/examination/correct?', 'correct/submitScore'],
} as const;

/** How long a score waits to learn its server, in milliseconds; then it goes to the platform itself. */
const patience = 3000;

const sendScore = (by: keyof typeof scoreRoutes) => async (classroom: Classroom, params: Params<ClassroomHost>) => {
  await Promise.race([loadSubmitHosts(classroom).catch(() => {}), wait(patience)]);
  const [serverRoute, platformRoute] = scoreRoutes[by];
  const retryOptions = { retryCount: 3, retryInterval: 2000 };
  return post(classroom, knownHosts(classroom).submitScoreHost, serverRoute, params, retryOptions)
    ?? classroom.request.post(platformRoute, params, retryOptions);
};

/** Sends the score that a pupil, or the parent for it, gives an answer. */
export const selfAppraise = (classroom: Classroom, aexid: ID, score: number) =>
  sendScore('pupil')(classroom, { _host: 'BV3_HOST', appraise: [[{ aexid, score }]] });

/** A teacher's scores of homework, in the platform's form; and those of an exam's marker. */
export const teachAppraise = sendScore('teacher');
export const examinationAppraise = sendScore('examiner');
