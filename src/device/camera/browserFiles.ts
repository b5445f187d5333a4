/** Opens the browser's file chooser; resolves with nothing when it is closed without a choice. */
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
    // Some browsers forget an input that is not on the page.
    document.body.append(input);
    input.click();
  });
}

export interface PictureSize {
  targetWidth: number;
  targetHeight: number;
}

/** The size at which a picture fits the box, turned to lie as the picture does; never larger than it is. */
export function fitPicture(width: number, height: number, { targetWidth, targetHeight }: PictureSize) {
  const liesAlike = (width > height) === (targetWidth > targetHeight);
  const [boxWidth, boxHeight] = liesAlike ? [targetWidth, targetHeight] : [targetHeight, targetWidth];
  const ratio = Math.max(width / boxWidth, height / boxHeight, 1);
  return { width: Math.ceil(width / ratio), height: Math.ceil(height / ratio) };
}

/** A picture file, scaled to fit, as a JPEG data URL. Every engine that runs this app turns it upright by itself. */
export async function readPicture(file: Blob, quality: number, size: PictureSize) {
  const address = URL.createObjectURL(file);
  try {
    const picture = new Image();
    picture.src = address;
    await picture.decode();
    const canvas = Object.assign(document.createElement('canvas'), fitPicture(picture.naturalWidth, picture.naturalHeight, size));
    const context = canvas.getContext('2d')!;
    // JPEG knows no transparency: what is clear in the picture would turn black.
    context.fillStyle = '#fff';
    context.fillRect(0, 0, canvas.width, canvas.height);
    context.drawImage(picture, 0, 0, canvas.width, canvas.height);
    return canvas.toDataURL('image/jpeg', quality / 100);
  } finally {
    URL.revokeObjectURL(address);
  }
}
