/** How much there is to download, from kilobytes: "512k", from nearly a megabyte on "1.0M". */
export function sizeText(kilobytes: number) {
  const megabytes = (kilobytes / 1024).toFixed(1);
  return Number(megabytes) >= 1 ? `${megabytes}M` : `${Math.floor(kilobytes)}k`;
}
