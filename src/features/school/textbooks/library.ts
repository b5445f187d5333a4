import { useProfile } from '@/core/profile';
import { requestSV, type RequestOptions } from '@/core/requests';
import { requestPV } from '@/kits/pupil';

declare module '@/core/profile' {
  interface AppProfile {
    /** Set to 'pupil' if textbooks and micro lessons belong to the selected child; by default they belong to the signed-in account. */
    lessonsOf?: 'pupil';
  }
}

/** True if textbooks belong to the pupil. The current chapter is then also reported to the server. */
export const isPupilsLibrary = () => useProfile().lessonsOf === 'pupil';

const service = () => (isPupilsLibrary() ? requestPV : requestSV);

/** Requests the academy's textbooks and micro lessons, as the signed-in user or, in some apps, as the pupil. */
export const askLibrary = (route: string, params = {}, options?: RequestOptions) =>
  service().jsonp(route, { _host: 'T_HOST', ...params }, options);

export const postLibrary = (route: string, params: object) => service().post(route, { _host: 'T_HOST', ...params });
