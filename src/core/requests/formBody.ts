const encode = (text: unknown) => encodeURIComponent(String(text ?? '')).replace(/%20/g, '+');

const isRecord = (value: unknown): value is Record<string, unknown> => typeof value === 'object' && value !== null;

function pairs(name: string, value: unknown): string[] {
  if (Array.isArray(value)) {
    return value.flatMap((item, index) => pairs(isRecord(item) ? `${name}[${index}]` : `${name}[]`, item));
  }
  if (isRecord(value)) return Object.entries(value).flatMap(([key, item]) => pairs(`${name}[${key}]`, item));
  return [`${encode(name)}=${encode(value)}`];
}

/**
 * Encodes a form body in the platforms' format: `name[key]` for objects, `name[]` for
 * lists of plain values, `name[index][key]` for lists of objects.
 */
export const formBody = (params: Record<string, unknown>) =>
  Object.entries(params)
    .flatMap(([name, value]) => pairs(name, value))
    .join('&');

/** Builds a query string with the parameters sorted by name, leaving out null and undefined values. */
export function queryText(params: Record<string, unknown>) {
  return Object.keys(params)
    .sort()
    .flatMap((name) => {
      const values = Array.isArray(params[name]) ? (params[name] as unknown[]) : [params[name]];
      return values
        .filter((value) => value != null)
        .map((value) => `${encode(name)}=${encode(isRecord(value) ? JSON.stringify(value) : value)}`);
    })
    .join('&');
}
