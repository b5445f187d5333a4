/** Truncates a text with "..." to about `length` Chinese characters. Two Latin letters count as one character. */
export function beautySub(text: string, length: number) {
  const start = text.slice(0, length);
  const room = 2 * start.length - (start.match(/[\u4e00-\u9fa5]/g)?.length ?? 0);
  return room < text.length ? `${text.slice(0, room - 3)}...` : text;
}
