/** A text as a QR code, in a picture's address. It stays readable with a logo over a tenth of it. */
export async function qrPicture(text: string) {
  const { default: encodeQR } = await import('qr');
  return encodeQR(text, 'data-url', { ecc: 'high', scale: 8, border: 2 });
}
