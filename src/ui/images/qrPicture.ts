/** A text as a QR code, in a picture's address. It stays readable with a logo over a tenth of it; `ecc: 'low'` is for long texts without one. */
export async function qrPicture(text: string, ecc: 'low' | 'high' = 'high') {
  const { default: encodeQR } = await import('qr');
  return encodeQR(text, 'data-url', { ecc, scale: 8, border: 2 });
}
