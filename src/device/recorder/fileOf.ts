import { dataUrlOf } from '../files';
import type { Recording } from './types';

/** Returns a URL for playing, storing or uploading a recording: its file on the phone, or a data URL. */
export const fileOf = async ({ blob, nativeURL = '' }: Recording) => (blob ? dataUrlOf(blob) : nativeURL);
