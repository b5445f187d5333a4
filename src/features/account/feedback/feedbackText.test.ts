import { expect, it, vi } from 'vitest';
import { $fileTransfer } from '@/device/fileTransfer';
import { feedbackText } from './feedbackText';

it('escapes the text and appends the images in order, with URLs that cannot break out of the attribute', async () => {
  vi.spyOn($fileTransfer, 'upload').mockImplementation(async (picture) => `${picture}`);
  expect(
    await feedbackText('a<b>&', ['https://files.test/1.jpg', 'javascript:alert(1)', 'https://files.test/"onerror="x']),
  ).toBe('a&lt;b&gt;&amp;<img src="https://files.test/1.jpg"><img src="https://files.test/%22onerror=%22x">');
});
