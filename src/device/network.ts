import { callNative, hasNative } from '@/core/native/channel';

const connection = () =>
  hasNative('NetworkPlugin') ? callNative<string>('NetworkPlugin', 'type') : Promise.resolve(undefined);

/** True on Wi-Fi, and also if the device doesn't report its connection type. */
export const isWifiConnect = async () => ['wifi', undefined].includes(await connection());
export const isNetworkConnect = async () => navigator.onLine && (await connection()) !== 'none';
