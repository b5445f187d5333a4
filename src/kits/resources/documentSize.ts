/** Formats a size given in kilobytes: "512k", or "1.0M" from about one megabyte. */
export function sizeText(kilobytes: number) {
  const megabytes = (kilobytes / 1024).toFixed(1);
  return Number(megabytes) >= 1 ? `${megabytes}M` : `${Math.floor(kilobytes)}k`;
}
