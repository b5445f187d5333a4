/** Truncates a text with "..." to about `length` Chinese characters. Two Latin letters count as one character. */
export function beautySub(text: string, length: number) {
  const start = text.slice(0, length);
  const room = 2 * start.length - (start.match(/[\u4e00-\u9fa5]/g)?.length ?? 0);
  // Drop half an emoji at the cut, because `encodeURIComponent` throws on it.
  return room < text.length ? `${text.slice(0, room - 3).replace(/[\ud800-\udbff]$/, '')}...` : text;
}
