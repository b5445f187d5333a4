/** Wraps `load` so that all callers share one request and its result. It loads again only after a failure or `forget()`. */
export function loadOnce<T>(load: () => Promise<T>) {
  let loaded: Promise<T> | undefined;
  const forget = () => {
    loaded = undefined;
  };

  function get() {
    if (loaded) return loaded;
    const own = (loaded = load());
    own.catch(() => {
      if (loaded === own) forget();
    });
    return own;
  }

  return Object.assign(get, { forget });
}
