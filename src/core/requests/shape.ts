/**
 * A parser for a platform's reply, declared once in a feature's `api.ts`:
 *
 *   const homeworkList = shape({ total: number, list: listOf(shape({ id, title: text })) });
 *   const { total, list } = dataOf(homeworkList, await classroom.request.jsonp('stuhomework/list'));
 *
 * The platforms may send numbers as strings, null for a missing value and [] for an empty object.
 * Parsing accepts all of these and never fails: a missing number becomes 0, a missing list becomes empty.
 * To detect a missing value, use `maybe`, `maybeNumber` and the like.
 *
 * `Wire<typeof homeworkList>` is the type of the reply before parsing. The sample platform's replies use it.
 */
export interface Shape<Clean = unknown, Wire = unknown> {
  (value: unknown): Clean;
  /** Type only, never set: the raw value as a platform may send it. */
  wire?: Wire;
  /** True if [] is a real value for this shape, so that `maybe` doesn't treat it as missing. */
  takesLists?: boolean;
}

/** The type that a shape returns. */
export type Clean<S extends Shape> = ReturnType<S>;
export type Wire<S extends Shape> = NonNullable<S['wire']> | null | undefined;

/** An id may be a number or a string; compare ids with `sameId`. */
export type ID = string | number;

export const sameId = (a?: ID | null, b?: ID | null) => a != null && b != null && String(a) === String(b);

type Scalar = string | number | boolean;

const isRecord = (value: unknown): value is Record<string, unknown> => typeof value === 'object' && value !== null;

export const number: Shape<number, Scalar> = (value) => Number(value) || 0;
export const text: Shape<string, Scalar> = (value) => (value == null || isRecord(value) ? '' : String(value));
export const id: Shape<ID, ID> = (value) => (typeof value === 'number' ? value : text(value));
/** A duration that arrives in milliseconds, converted to seconds. */
export const seconds: Shape<number, Scalar> = (value) => number(value) / 1000;
/** A boolean. The platforms send 1 or "1" for true; any other non-zero number counts as true too. */
export const flag: Shape<boolean, Scalar> = (value) => number(value) !== 0;
/** Accepts any value unchanged, for data that is only passed on. */
export const anything: Shape<unknown, unknown> = (value) => value;

/** Makes a shape optional: returns undefined for null, an empty string, or [] in place of a record. */
export function maybe<C, W>(inner: Shape<C, W>): Shape<C | undefined, W> {
  const isMissing = (value: unknown) =>
    value == null || value === '' || (!inner.takesLists && Array.isArray(value) && !value.length);
  return (value) => (isMissing(value) ? undefined : inner(value));
}

export const maybeNumber = maybe(number);
export const maybeText = maybe(text);
export const maybeId = maybe(id);
/** An id for which 0 means that there is none, such as an answer record's. */
export const nonzeroId: Shape<ID | undefined, ID> = (value) => (Number(value) === 0 ? undefined : maybeId(value));

type Fields = Record<string, Shape>;
type CleanFields<F extends Fields> = { [Name in keyof F]: Clean<F[Name]> };
type Optional<T> = { [Name in keyof T as undefined extends T[Name] ? Name : never]?: T[Name] };
type Required<T> = { [Name in keyof T as undefined extends T[Name] ? never : Name]: T[Name] };
type Flat<T> = { -readonly [Name in keyof T]: T[Name] };

/** A record with the named fields; others are left out. */
export function shape<F extends Fields>(
  fields: F,
): Shape<Flat<Required<CleanFields<F>> & Optional<CleanFields<F>>>, { [Name in keyof F]?: Wire<F[Name]> } | never[]> {
  const names = Object.keys(fields);
  return (value) => {
    const record = isRecord(value) ? value : {};
    return Object.fromEntries(names.map((name) => [name, fields[name]!(record[name])])) as never;
  };
}

export const listOf = <C, W>(row: Shape<C, W>): Shape<C[], (W | null)[]> =>
  Object.assign((value: unknown) => (Array.isArray(value) ? value.map((one) => row(one)) : []), { takesLists: true });

/** A map whose keys the platform chooses, such as ids or days. */
export const mapOf =
  <C, W>(inner: Shape<C, W>): Shape<Record<string, C>, Record<string, W | null> | never[]> =>
  (value) =>
    Object.fromEntries(Object.entries(isRecord(value) ? value : {}).map(([name, one]) => [name, inner(one)]));

/** A resource's URL; for images it may be a list of URLs. */
export const address: Shape<string | string[], Scalar | (Scalar | null)[]> = Object.assign(
  (value: unknown) => (Array.isArray(value) ? listOf(text)(value) : text(value)),
  { takesLists: true },
);

/** Parses a reply's `data` with the given shape. */
export const dataOf = <C, W>(wanted: Shape<C, W>, reply: { data?: unknown }): C => wanted(reply.data);

/** Parses JSON from a URL parameter with the given shape. If the JSON is invalid, returns the shape's empty values (0, '', []). */
export function parseJsonParam<C, W>(wanted: Shape<C, W>, json = ''): C {
  try {
    return wanted(JSON.parse(json));
  } catch {
    return wanted(undefined);
  }
}
