import type { Call, Reply } from '../types';

/**
 * Describes how a route behaves for one app, compared with its shared handler in
 * `features`: which reply fields differ, and which requests are accepted.
 */
interface Difference {
  /**
   * Fields removed from the reply, as paths from `data`: "list.score" is the score in each row of the list, and "days.*.rate"
   * the rate under every key of `days`. A leading "^", as in "^ssk", starts at the top level of the reply.
   */
  lacks?: string[];
  /** If set, the only fields of `data` that the app receives, as paths like those of `lacks`. */
  tells?: string[];
  /**
   * Fields to rename. Each key is a field's path, and each value is its new name, or a new path relative to the
   * object that holds the field. A value that already exists there is not overwritten.
   */
  calls?: Record<string, string>;
  /** The only accepted HTTP method. If absent, both are accepted. */
  by?: 'GET' | 'POST';
  /** The only server that has this route, named as in the URL, such as "course". */
  at?: string;
  /** Returns false to reject a request from this app. */
  takes?: (params: Call['params'], server: string) => boolean;
}

/** Differences by route name. The "*" entry holds the defaults for all routes. */
export type Dialect = Record<string, Difference>;

export const differenceOf = (dialect: Dialect = {}, route: string): Difference => ({
  ...dialect['*'],
  ...dialect[route],
});

/** Gives several routes the same difference. */
export const alike = (difference: Difference, ...routes: string[]): Dialect =>
  Object.fromEntries(routes.map((route) => [route, difference]));

/** Returns the paths of several fields under one parent path. */
export const under = (path: string, fields: string[]) => fields.map((field) => `${path}.${field}`);

type Fields = Record<string, unknown>;

const isRecord = (value: unknown): value is Fields => typeof value === 'object' && value !== null;

/** Returns the records at the end of a path, descending into every array on the way. */
function recordsAt(value: unknown, path: string[]): Fields[] {
  if (Array.isArray(value)) return value.flatMap((one) => recordsAt(one, path));
  if (!isRecord(value)) return [];
  const [next, ...rest] = path;
  if (!next) return [value];
  return (next === '*' ? Object.values(value) : [value[next]]).flatMap((one) => recordsAt(one, rest));
}

/** Deletes the field at a path from a reply. Returns each record that had it, with the removed value. */
function takeOut(reply: Fields, path: string) {
  const steps = path.startsWith('^') ? path.slice(1).split('.') : ['data', ...path.split('.')];
  const name = steps.pop()!;
  return recordsAt(reply, steps)
    .filter((record) => name in record)
    .map((record) => {
      const value = record[name];
      delete record[name];
      return { record, value };
    });
}

/** Returns a copy of a value with only the fields at these paths. */
function onlyAt(value: unknown, paths: string[][]): unknown {
  if (Array.isArray(value)) return value.map((one) => onlyAt(one, paths));
  if (!isRecord(value) || paths.some((path) => !path.length)) return value;
  return Object.fromEntries(
    Object.entries(value).flatMap(([name, inner]) => {
      const further = paths.filter(([next]) => next === name || next === '*').map(([, ...rest]) => rest);
      return further.length ? [[name, onlyAt(inner, further)]] : [];
    }),
  );
}

/** Returns the reason for rejecting this app's request, or undefined if it is accepted. */
export function refusalOf({ by, at, takes }: Difference, method: string, server: string, params: Call['params']) {
  if (at && at !== server) return `only ${at} answers`;
  if (by && by !== method) return `only taken by ${by}`;
  return takes && !takes(params, server) ? 'not taken with these parameters' : undefined;
}

/** Applies an app's dialect to a reply. Works on a copy, because the reply may contain the school's own records. */
export function inWordsOf({ tells, lacks = [], calls = {} }: Difference, answer: Reply): Reply {
  const reply = structuredClone(answer) as Fields;
  if (tells)
    reply.data = onlyAt(
      reply.data,
      tells.map((path) => path.split('.')),
    );
  lacks.forEach((path) => takeOut(reply, path));
  Object.entries(calls).forEach(([path, name]) =>
    takeOut(reply, path).forEach(({ record, value }) => {
      const [last, ...inner] = name.split('.').reverse();
      const holder = inner.reduceRight<Fields>((held, step) => (held[step] ??= {}) as Fields, record);
      holder[last!] ??= value;
    }),
  );
  return reply as Reply;
}
