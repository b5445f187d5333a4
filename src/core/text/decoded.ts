/** A part of an address as people read it; as it stands where it was not encoded. */
export function decoded(text: string) {
  try {
    return decodeURIComponent(text);
  } catch {
    return text;
  }
}
