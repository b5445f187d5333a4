/**
 * What a platform's reply looks like, declared once in a feature's `api.ts`:
 *
 *   const homeworkList = shape({ total: number, list: listOf(shape({ id, title: text })) });
 *   const { total, list } = dataOf(homeworkList, await classroom.request.jsonp('stuhomework/list'));
 *
 * `Wire<typeof homeworkList>` is what the sample platform answers there. The platforms
 * send numbers as texts, null for what is missing and [] for an empty record, so reading
 * never fails: a missing number is 0, a missing list is empty. Where "missing" means
 * something, take the `maybe…` form.
 */
export interface Shape<Clean = unknown, Wire = unknown> {
  (value: unknown): Clean;
  /** Only a type: the value as a platform may send it. */
  wire?: Wire;
  /** An empty list is a value for it, and no missing record. */
  takesLists?: boolean;
}

/** The clean record. */
export type Clean<S extends Shape> = ReturnType<S>;
export type Wire<S extends Shape> = NonNullable<S['wire']> | null | undefined;

/** Numbers and texts alike; compare with `sameId`. */
export type ID = string | number;

export const sameId = (a?: ID | null, b?: ID | null) => a != null && b != null && String(a) === String(b);

type Scalar = string | number | boolean;

const isRecord = (value: unknown): value is Record<string, unknown> => typeof value === 'object' && value !== null;

export const number: Shape<number, Scalar> = (value) => Number(value) || 0;
export const text: Shape<string, Scalar> = (value) => (value == null || isRecord(value) ? '' : String(value));
export const id: Shape<ID, ID> = (value) => (typeof value === 'number' ? value : text(value));
/** A duration that comes in milliseconds; in seconds from here on. */
export const seconds: Shape<number, Scalar> = (value) => number(value) / 1000;
/** 1 or "1" on the wire. */
export const flag: Shape<boolean, Scalar> = (value) => number(value) !== 0;
/** For what is only handed on. */
export const anything: Shape<unknown, unknown> = (value) => value;

/** A value whose absence means something: null, an empty text, or [] where a record belongs. */
export function maybe<C, W>(inner: Shape<C, W>): Shape<C | undefined, W> {
  const isMissing = (value: unknown) =>
    value == null || value === '' || (!inner.takesLists && Array.isArray(value) && !value.length);
  return (value) => (isMissing(value) ? undefined : inner(value));
}

export const maybeNumber = maybe(number);
export const maybeText = maybe(text);
export const maybeId = maybe(id);

type Fields = Record<string, Shape>;
type CleanFields<F extends Fields> = { [Name in keyof F]: Clean<F[Name]> };
type Optional<T> = { [Name in keyof T as undefined extends T[Name] ? Name : never]?: T[Name] };
type Required<T> = { [Name in keyof T as undefined extends T[Name] ? never : Name]: T[Name] };
type Flat<T> = { -readonly [Name in keyof T]: T[Name] };

/** A record with the named fields; others are left out. */
export function shape<F extends Fields>(fields: F): Shape<
  Flat<Required<CleanFields<F>> & Optional<CleanFields<F>>>,
  { [Name in keyof F]?: Wire<F[Name]> } | never[]
> {
  const names = Object.keys(fields);
  return (value) => {
    const record = isRecord(value) ? value : {};
    return Object.fromEntries(names.map((name) => [name, fields[name]!(record[name])])) as never;
  };
}

export const listOf = <C, W>(row: Shape<C, W>): Shape<C[], (W | null)[]> =>
  Object.assign((value: unknown) => (Array.isArray(value) ? value.map((one) => row(one)) : []), { takesLists: true });

/** Values under names of the platform's choice, such as ids or days. */
export const recordsOf = <C, W>(inner: Shape<C, W>): Shape<Record<string, C>, Record<string, W | null> | never[]> =>
  (value) => Object.fromEntries(Object.entries(isRecord(value) ? value : {}).map(([name, one]) => [name, inner(one)]));

/** Where a resource lies; pictures may have several places. */
export const address: Shape<string | string[], Scalar | (Scalar | null)[]> = Object.assign(
  (value: unknown) => (Array.isArray(value) ? listOf(text)(value) : text(value)), { takesLists: true },
);

/** The clean `data` of a reply. */
export const dataOf = <C, W>(wanted: Shape<C, W>, reply: { data?: unknown }): C => wanted(reply.data);

/** A record that came as JSON in an address, which may have been typed or cut short; then nothing but missing values is in it. */
export function fromAddress<C, W>(wanted: Shape<C, W>, json = ''): C {
  try {
    return wanted(JSON.parse(json));
  } catch {
    return wanted(undefined);
  }
}
