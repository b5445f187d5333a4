import { isAndroid } from '@/core/native/environment';
import { callNative, hasNative } from '@/core/native/channel';

const service = 'OfficePlugin';

/** The native document reader. */
export const officePlugin = {
  canOpen: async () =>
    isAndroid() &&
    hasNative(service) &&
    (await callNative<{ status: number }>(service, 'canOpen').catch(() => ({ status: 1 }))).status === 0,
  /** Opens a document in the reader. Resolves when the user closes the reader. */
  openOffice: (document: { url: string; title: string }) => callNative<void>(service, 'openOffice', [document]),
};
