/** A rectangle of an image, in pixels. */
export interface Crop {
  left: number;
  top: number;
  width: number;
  height: number;
}

/** Returns the bounding box of the non-white pixels, plus one row above and one column to the left. A blank image gives a 2 × 2 corner. */
export function cropBlanks(width: number, height: number, pixels: Uint8ClampedArray): Crop {
  let [firstRow, lastRow, firstColumn, lastColumn] = [height, 0, width, 0];
  for (let row = 0; row < height; row++) {
    for (let column = 0; column < width; column++) {
      const at = (row * width + column) * 4;
      if (pixels[at] === 255 && pixels[at + 1] === 255 && pixels[at + 2] === 255) continue;
      firstRow = Math.min(firstRow, row);
      lastRow = row;
      firstColumn = Math.min(firstColumn, column);
      lastColumn = Math.max(lastColumn, column);
    }
  }
  if (firstRow === height) firstRow = firstColumn = 0;
  return {
    left: firstColumn - 1,
    top: firstRow - 1,
    width: lastColumn - firstColumn + 2,
    height: lastRow - firstRow + 2,
  };
}

/** Clips a crop to the canvas's top and left edges. */
export const insideCanvas = ({ left, top, width, height }: Crop): Crop => ({
  left: Math.max(left, 0),
  top: Math.max(top, 0),
  width: Math.min(width, left + width),
  height: Math.min(height, top + height),
});

function blankCanvas(width: number, height: number) {
  const canvas = document.createElement('canvas');
  Object.assign(canvas, { width, height });
  return { canvas, context: canvas.getContext('2d', { willReadFrequently: true })! };
}

/** Returns a new canvas with the strokes on white, or over an image scaled to fit. */
export function compose(strokes: HTMLCanvasElement, picture?: HTMLImageElement) {
  const { width, height } = strokes;
  const { canvas, context } = blankCanvas(width, height);
  if (picture) {
    const scale = Math.min(width / picture.naturalWidth, height / picture.naturalHeight);
    const [w, h] = [picture.naturalWidth * scale, picture.naturalHeight * scale];
    context.drawImage(picture, (width - w) / 2, (height - h) / 2, w, h);
  } else {
    context.fillStyle = '#fff';
    context.fillRect(0, 0, width, height);
  }
  context.drawImage(strokes, 0, 0);
  return canvas;
}

/** Cuts the white margins away. */
export function trim(source: HTMLCanvasElement, fit = (crop: Crop) => crop) {
  const { data } = source.getContext('2d')!.getImageData(0, 0, source.width, source.height);
  const { left, top, width, height } = fit(cropBlanks(source.width, source.height, data));
  const { canvas, context } = blankCanvas(width, height);
  context.drawImage(source, -left, -top);
  return canvas;
}
