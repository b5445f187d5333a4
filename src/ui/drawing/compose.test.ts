import { expect, it } from 'vitest';
import { cropBlanks, insideCanvas } from './compose';

/** Returns the pixels of a white 8 × 6 image with the given dots on it. */
function picture(...dots: [column: number, row: number, colour?: number[]][]) {
  const pixels = new Uint8ClampedArray(8 * 6 * 4).fill(255);
  for (const [column, row, colour = [0, 0, 0, 255]] of dots) pixels.set(colour, (row * 8 + column) * 4);
  return pixels;
}

it.each([
  ['writing in the middle', picture([2, 1], [4, 3]), [1, 0, 4, 4], [1, 0, 4, 4]],
  ['writing at the upper left edge', picture([0, 0], [3, 2]), [-1, -1, 5, 4], [0, 0, 4, 3]],
  ['a dot in the lower right corner', picture([7, 5]), [6, 4, 2, 2], [6, 4, 2, 2]],
  [
    'transparent and barely tinted pixels',
    picture([3, 3, [0, 0, 0, 0]], [5, 3, [255, 255, 254, 255]]),
    [2, 2, 4, 2],
    [2, 2, 4, 2],
  ],
  ['nothing', picture(), [-1, -1, 2, 2], [0, 0, 1, 1]],
])('keeps %s', (_, pixels, free, fitted) => {
  const crop = cropBlanks(8, 6, pixels);
  expect(Object.values(crop)).toEqual(free);
  expect(Object.values(insideCanvas(crop))).toEqual(fitted);
});
