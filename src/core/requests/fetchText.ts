/** Fetches text with a timeout. Doesn't use `AbortSignal.timeout`, which older web views lack. */
export async function fetchText(url: string, timeout: number, init: RequestInit = {}) {
  const abort = new AbortController();
  const timer = setTimeout(() => abort.abort(), timeout);
  try {
    const response = await fetch(url, { ...init, signal: abort.signal });
    return { ok: response.ok, status: response.status, text: await response.text() };
  } finally {
    clearTimeout(timer);
  }
}
