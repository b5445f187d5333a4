import { callNative, hasNative } from '@/core/native/channel';

const service = 'ClipboardPlugin';

/** Copies a text to the clipboard; rejects if that isn't allowed. */
export async function copyText(text: string) {
  if (hasNative(service)) await callNative(service, 'copy', [text]);
  else await navigator.clipboard.writeText(text);
}
