/** A lesson counts as studied once half of its length has passed. */
export const isStudied = (elapsed: number, seconds: number) => elapsed >= (seconds * 1000) / 2;
