import type { ReplyEnvelope } from '@/core/requests';
import type { Attempt } from '@/core/requests/transport';

/** A request as the app sent it. */
export interface SentCall {
  /** The route with its prefix, as the sample platform names it: "selvo/study/list". */
  route: string;
  /** The server's URL, without `/index.php` and the query. */
  host: string;
  method: 'GET' | 'POST';
  /** The caller's parameters and the session, all as strings. */
  params: Record<string, string>;
}

type Answer = ReplyEnvelope | ((call: SentCall) => ReplyEnvelope | Promise<ReplyEnvelope>);

const common = ['r', 'ua', 'theTime', 'mac', 'app', 'callback'];

function read({ url, method, body = '' }: Attempt): SentCall {
  const { origin, pathname, searchParams } = new URL(url);
  const params = { ...Object.fromEntries(searchParams), ...Object.fromEntries(new URLSearchParams(body)) };
  const route = params.r ?? '';
  for (const name of common) delete params[name];
  return { route, host: origin + pathname.replace(/\/index\.php$/, ''), method, params };
}

/**
 * A fake of the platforms for unit tests, so that no request leaves the machine.
 * `answer` sets a route's reply; any other route fails as if offline.
 */
export const platform = {
  calls: [] as SentCall[],
  answers: new Map<string, Answer>(),

  reset() {
    platform.calls = [];
    platform.answers.clear();
  },

  answer(route: string, answer: Answer = {}) {
    platform.answers.set(route, answer);
  },

  /** Returns the requested routes, in order. */
  routes: () => platform.calls.map(({ route }) => route),

  async take(attempt: Attempt): Promise<Record<string, unknown>> {
    const call = read(attempt);
    platform.calls.push(call);
    const answer = platform.answers.get(call.route);
    if (!answer) throw Object.assign(new Error('offline'), { httpStatus: 0 });
    return { status: 0, ...(await (typeof answer === 'function' ? answer(call) : answer)) };
  },
};
