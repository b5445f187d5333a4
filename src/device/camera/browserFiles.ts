/** Opens the browser's file chooser; resolves with an empty list if the user cancels. */
export function chooseFiles({ accept, capture }: { accept: string; capture?: boolean }): Promise<File[]> {
  return new Promise((resolve) => {
    const input = Object.assign(document.createElement('input'), { type: 'file', accept, hidden: true });
    if (capture) input.setAttribute('capture', 'environment');
    const end = () => {
      input.remove();
      resolve([...(input.files ?? [])]);
    };
    input.onchange = end;
    input.oncancel = end;
    // Old browsers (detected by their lack of `popover`) may not fire `cancel`. In those,
    // treat the next touch on the page as the chooser having closed. Wait before
    // listening, because the second tap of a double tap would otherwise lose the photo.
    if (!('popover' in document.body))
      setTimeout(() => document.addEventListener('pointerdown', end, { once: true }), 1500);
    // Some browsers lose the selection if the input isn't in the DOM.
    document.body.append(input);
    input.click();
  });
}

export interface PictureSize {
  targetWidth: number;
  targetHeight: number;
}

/**
 * Returns the size to which an image must shrink to fit the target size. The target's width
 * and height are swapped if needed to match the image's orientation.
 */
export function fitPicture(width: number, height: number, { targetWidth, targetHeight }: PictureSize) {
  const liesAlike = width > height === targetWidth > targetHeight;
  const [boxWidth, boxHeight] = liesAlike ? [targetWidth, targetHeight] : [targetHeight, targetWidth];
  const ratio = Math.max(width / boxWidth, height / boxHeight, 1);
  return { width: Math.ceil(width / ratio), height: Math.ceil(height / ratio) };
}

/** Draws an image file on a canvas, scaled to fit. The browser applies the photo's rotation (EXIF), from Chromium 81 on. */
async function drawPicture(file: Blob, size: PictureSize) {
  const address = URL.createObjectURL(file);
  try {
    const picture = new Image();
    picture.src = address;
    await picture.decode();
    const canvas = Object.assign(
      document.createElement('canvas'),
      fitPicture(picture.naturalWidth, picture.naturalHeight, size),
    );
    const context = canvas.getContext('2d')!;
    // Fill with white first: JPEG has no transparency, so transparent areas would turn black.
    context.fillStyle = '#fff';
    context.fillRect(0, 0, canvas.width, canvas.height);
    context.drawImage(picture, 0, 0, canvas.width, canvas.height);
    return canvas;
  } finally {
    URL.revokeObjectURL(address);
  }
}

/** Reads an image file, scaled to fit, as a JPEG data URL. */
export const readPicture = async (file: Blob, quality: number, size: PictureSize) =>
  (await drawPicture(file, size)).toDataURL('image/jpeg', quality / 100);

/** Decodes the QR code in an image; rejects if there is none. */
export async function readCode(file: Blob): Promise<string> {
  const [canvas, { default: decode }] = await Promise.all([
    drawPicture(file, { targetWidth: 1600, targetHeight: 1600 }),
    import('qr/decode.js'),
  ]);
  return decode(canvas.getContext('2d')!.getImageData(0, 0, canvas.width, canvas.height), { timeLimit: 2000 });
}
