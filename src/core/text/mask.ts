import { ref } from 'vue';

/** True once the parent has verified the account's phone number. `handleStr` then stops masking account details. */
export const isShowInfo = ref(false);

export const enum MaskKind {
  phone,
  email,
  account,
  name,
}

function keptEnds(text: string, kind: MaskKind): [front: number, back: number] {
  if (kind === MaskKind.phone) return [3, 3];
  if (kind === MaskKind.email) return [0, text.indexOf('@') + 1];
  return [1, 1];
}

/**
 * Masks the middle of a phone number, e-mail address, account or name. A very short text
 * is masked entirely. Masks nothing while `isShowInfo` is true.
 */
export function handleStr(text: string | undefined, kind: MaskKind, mask = '*'): string | undefined {
  if (!text) return undefined;
  if (isShowInfo.value) return text;
  const [front, back] = keptEnds(text, kind);
  const hidden = text.length - front - back;
  if (hidden <= 0) return mask.repeat(text.length);
  return text.slice(0, front) + mask.repeat(hidden) + text.slice(text.length - back);
}

/** Masks a phone number except for its first and last three digits, regardless of `isShowInfo`. */
export const maskPhone = (phone: string) => `${phone.slice(0, 3)}*****${phone.slice(8)}`;
