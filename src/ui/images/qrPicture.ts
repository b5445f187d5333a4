/**
 * Encodes a text as a QR code and returns its data URL. The default error
 * correction is high, so that a logo may cover a tenth of the code.
 * Pass 'low' as `ecc` for long texts without a logo.
 */
export async function qrPicture(text: string, ecc: 'low' | 'high' = 'high') {
  const { default: encodeQR } = await import('qr');
  return encodeQR(text, 'data-url', { ecc, scale: 8, border: 2 });
}
