/** Percent-decodes part of a URL; returns it unchanged if it isn't validly encoded. */
export function decoded(text: string) {
  try {
    return decodeURIComponent(text);
  } catch {
    return text;
  }
}
