import { dataUrlOf } from '../files';
import type { Recording } from './types';

/** A recording's address on this device, as it can be played, kept and uploaded: the phone's file, or a data URL. */
export const fileOf = async ({ blob, nativeURL = '' }: Recording) => (blob ? dataUrlOf(blob) : nativeURL);
