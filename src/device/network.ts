import { call, hasNative } from '@/core/native/channel';

const connection = () => (hasNative('NetworkPlugin') ? call<string>('NetworkPlugin', 'type') : Promise.resolve(undefined));

/** Also true where the device does not tell. */
export const isWifiConnect = async () => ['wifi', undefined].includes(await connection());
export const isNetworkConnect = async () => navigator.onLine && (await connection()) !== 'none';
