/**
 * Encodes a text as a QR code and returns its data URL. The code stays readable with a logo
 * over a tenth of it; use `ecc: 'low'` for long texts without a logo.
 */
export async function qrPicture(text: string, ecc: 'low' | 'high' = 'high') {
  const { default: encodeQR } = await import('qr');
  return encodeQR(text, 'data-url', { ecc, scale: 8, border: 2 });
}
