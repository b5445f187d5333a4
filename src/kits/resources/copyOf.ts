const noCopy = '999';

/**
 * Returns the URL of a resource's local copy, given its `cache` field. Returns
 * undefined if there is no copy, for which the platforms send "999".
 */
export const copyOf = (value: unknown): string | undefined =>
  value && String(value) !== noCopy ? String(value) : undefined;
