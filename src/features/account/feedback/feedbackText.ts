import { escapeText } from '@/core/text/markup';
import { $fileTransfer } from '@/device/fileTransfer';
import { safeAddress } from '@/kits/questions/answering/pieces';

/** What somebody has written as the platform reads it: markup, the pictures behind the text. */
export async function feedbackText(text: string, pictures: string[]) {
  let markup = escapeText(text);
  // One after another: phones send pictures badly side by side.
  for (const picture of pictures) {
    const url = await $fileTransfer.upload(picture, { from: 'feedback' });
    if (/^https?:/.test(url)) markup += `<img src="${safeAddress(url)}">`;
  }
  return markup;
}
