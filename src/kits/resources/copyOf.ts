const noCopy = '999';

/** Returns the URL of a copy that every phone can play, or undefined if there is none. The platforms send "999" for none. */
export const copyOf = (value: unknown): string | undefined => (value && String(value) !== noCopy ? String(value) : undefined);
