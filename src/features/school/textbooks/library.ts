import { useAppProfile } from '@/core/profile';
import { requestSV, type RequestOptions } from '@/core/requests';
import { requestPV } from '@/kits/pupil';

declare module '@/core/profile' {
  interface AppProfile {
    /** Set to 'pupil' if textbooks and micro lessons belong to the selected child; by default they belong to the signed-in account. */
    lessonsOf?: 'pupil';
  }
}

/**
 * True if textbooks belong to the selected pupil rather than to the signed-in
 * account. The current chapter is then also sent to the server.
 */
export const isPupilsLibrary = () => useAppProfile().lessonsOf === 'pupil';

const service = () => (isPupilsLibrary() ? requestPV : requestSV);

/**
 * Sends a request about textbooks or micro lessons to the academy. Uses the pupil's session
 * if textbooks belong to the pupil, otherwise the signed-in account's.
 */
export const askLibrary = (route: string, params = {}, options?: RequestOptions) =>
  service().jsonp(route, { _host: 'T_HOST', ...params }, options);

export const postLibrary = (route: string, params: object) => service().post(route, { _host: 'T_HOST', ...params });
