import { escapeText } from '@/core/text/markup';
import { $fileTransfer } from '@/device/fileTransfer';
import { safeAddress } from '@/kits/questions/answering/pieces';

/** Uploads the images and builds the feedback's HTML: the text, followed by the images. */
export async function feedbackText(text: string, pictures: string[]) {
  let markup = escapeText(text);
  // Upload one at a time, because parallel uploads are unreliable on phones.
  for (const picture of pictures) {
    const url = await $fileTransfer.upload(picture, { from: 'feedback' });
    if (/^https?:/.test(url)) markup += `<img src="${safeAddress(url)}">`;
  }
  return markup;
}
