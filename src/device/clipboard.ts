import { call, hasNative } from '@/core/native/channel';

const service = 'ClipboardPlugin';

/** Puts a text where other apps can paste it; rejects where nothing may be put there. */
export async function copyText(text: string) {
  if (hasNative(service)) await call(service, 'copy', [text]);
  else await navigator.clipboard.writeText(text);
}
