const noCopy = '999';

/** The address of a copy that every phone can play; the platforms also have a number for none. */
export const copyOf = (value: unknown): string | undefined => (value && String(value) !== noCopy ? String(value) : undefined);
