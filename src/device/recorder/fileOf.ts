import type { Recording } from './types';

const dataOf = (blob: Blob) => new Promise<string>((resolve, reject) => {
  const reader = new FileReader();
  reader.onload = () => resolve(reader.result as string);
  reader.onerror = () => reject(reader.error!);
  reader.readAsDataURL(blob);
});

/** A recording's address on this device, as it can be played, kept and uploaded: the phone's file, or a data URL. */
export const fileOf = async ({ blob, nativeURL = '' }: Recording) => (blob ? dataOf(blob) : nativeURL);
