import { expect, it } from 'vitest';
import { readTaskAnswer, writeTaskAnswer } from './taskAnswer';

it.each([
  [undefined, '', 0],
  ['not json', '', 0],
  ['{"a":1}', '', 0],
  ['[null]', '', 0],
  ['[{"type":1,"value":"ok"}]', 'ok', 0],
  // If the first entry is an image, `text` is empty and the image is returned in `pieces`.
  ['[{"type":2,"value":"https://files.test/1.jpg"}]', '', 1],
])('parses the stored answer %s', (answer, text, pieces) => {
  const read = readTaskAnswer(answer);
  expect([read.text, read.pieces.length]).toEqual([text, pieces]);
});

it('writes text, images and recordings, and reads them back', () => {
  const pieces = [
    { type: 'picture' as const, url: 'https://files.test/1.jpg' },
    { type: 'voice' as const, url: 'https://files.test/2.mp3', duration: 2400 },
  ];
  const written = writeTaskAnswer({ text: '1 < 2 &lt;\n完', pieces });
  expect(JSON.parse(written)).toEqual([
    { type: 1, value: '1 &lt; 2 &amp;lt;<br>完' },
    { type: 2, value: 'https://files.test/1.jpg' },
    { type: 3, value: 'https://files.test/2.mp3', duration: 3 },
  ]);
  expect(readTaskAnswer(written)).toEqual({
    text: '1 < 2 &lt;\n完',
    pieces: [pieces[0], { ...pieces[1], duration: 3000 }],
  });
  expect(writeTaskAnswer({ text: '', pieces: [] })).toBe('');
});
