import type { Call, Reply } from '../types';

/** What one app gets, or may ask, on a route otherwise than the routes in `features` say. */
interface Difference {
  /**
   * Fields that this app is not told, as paths from `data`: "list.score" is the score in
   * each row of the list, "days.*.rate" the rate under every name in a record. "^ssk"
   * stands beside `data`.
   */
  lacks?: string[];
  /** The only fields that it is told, where these are few: as paths, too. */
  tells?: string[];
  /** The app's own names for fields: the path of ours, then the last word as it is called here, or a path from the same record. What stands there already stays. */
  calls?: Record<string, string>;
  /** The only way to ask; absent: both. */
  by?: 'GET' | 'POST';
  /** The only server that answers, by its name in the address. */
  at?: string;
  /** False for a call that the platform does not know from this app. */
  takes?: (params: Call['params'], server: string) => boolean;
}

/** By route; what stands under "*" holds for every route that does not say otherwise. */
export type Dialect = Record<string, Difference>;

export const differenceOf = (dialect: Dialect = {}, route: string): Difference => ({ ...dialect['*'], ...dialect[route] });

/** For routes that differ in the same way. */
export const alike = (difference: Difference, ...routes: string[]): Dialect => Object.fromEntries(routes.map((route) => [route, difference]));

/** Several fields of one record. */
export const under = (path: string, fields: string[]) => fields.map((field) => `${path}.${field}`);

type Fields = Record<string, unknown>;

const isRecord = (value: unknown): value is Fields => typeof value === 'object' && value !== null;

/** The records at the end of a path, through every list on the way. */
function recordsAt(value: unknown, path: string[]): Fields[] {
  if (Array.isArray(value)) return value.flatMap((one) => recordsAt(one, path));
  if (!isRecord(value)) return [];
  const [next, ...rest] = path;
  if (!next) return [value];
  return (next === '*' ? Object.values(value) : [value[next]]).flatMap((one) => recordsAt(one, rest));
}

/** Takes the field at a path out of a reply: for each record that has it, the record and the value. */
function takeOut(reply: Fields, path: string) {
  const steps = path.startsWith('^') ? path.slice(1).split('.') : ['data', ...path.split('.')];
  const name = steps.pop()!;
  return recordsAt(reply, steps).filter((record) => name in record).map((record) => {
    const value = record[name];
    delete record[name];
    return { record, value };
  });
}

/** A value with nothing but the fields at the ends of these paths. */
function onlyAt(value: unknown, paths: string[][]): unknown {
  if (Array.isArray(value)) return value.map((one) => onlyAt(one, paths));
  if (!isRecord(value) || paths.some((path) => !path.length)) return value;
  return Object.fromEntries(Object.entries(value).flatMap(([name, inner]) => {
    const further = paths.filter(([next]) => next === name || next === '*').map(([, ...rest]) => rest);
    return further.length ? [[name, onlyAt(inner, further)]] : [];
  }));
}

/** Why the platform does not take a call from this app; nothing where it does. */
export function refusalOf({ by, at, takes }: Difference, method: string, server: string, params: Call['params']) {
  if (at && at !== server) return `only ${at} answers`;
  if (by && by !== method) return `only taken by ${by}`;
  return takes && !takes(params, server) ? 'not taken with these parameters' : undefined;
}

/** A route's answer in the words of the app that has asked. The answer itself may hold the school's own records: it stays as it is. */
export function inWordsOf({ tells, lacks = [], calls = {} }: Difference, answer: Reply): Reply {
  const reply = structuredClone(answer) as Fields;
  if (tells) reply.data = onlyAt(reply.data, tells.map((path) => path.split('.')));
  lacks.forEach((path) => takeOut(reply, path));
  Object.entries(calls).forEach(([path, name]) => takeOut(reply, path).forEach(({ record, value }) => {
    const [last, ...inner] = name.split('.').reverse();
    const holder = inner.reduceRight<Fields>((held, step) => (held[step] ??= {}) as Fields, record);
    holder[last!] ??= value;
  }));
  return reply as Reply;
}
