/** Returns a deep copy of plain data. Unlike `structuredClone`, it works on old phones and on Vue's reactive objects. */
export const jsonCopy = <T>(value: T): T => JSON.parse(JSON.stringify(value));
