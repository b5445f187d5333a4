/** The work's result, or a failure where it takes too long: a lost answer must not hold up what comes after it. */
export function within<T>(ms: number, work: Promise<T>): Promise<T> {
  return new Promise((resolve, reject) => {
    const timer = setTimeout(() => reject(new Error('It took too long')), ms);
    work.then(resolve, reject).finally(() => clearTimeout(timer));
  });
}
