import { useProfile } from '@/core/profile';
import { requestSV, type RequestOptions } from '@/core/requests';
import { requestPV } from '@/kits/pupil';

declare module '@/core/profile' {
  interface AppProfile {
    /** The micro lessons and textbooks of a parent are the chosen child's; absent: the parent's own. */
    lessonsOf?: 'pupil';
  }
}

/** Textbooks are the pupil's, and the platform is told where in them somebody works. */
export const isPupilsLibrary = () => useProfile().lessonsOf === 'pupil';

const service = () => (isPupilsLibrary() ? requestPV : requestSV);

/** The academy's textbooks and micro lessons: the parent's own, or in some apps the pupil's. */
export const askLibrary = (route: string, params = {}, options?: RequestOptions) =>
  service().jsonp(route, { _host: 'T_HOST', ...params }, options);

export const postLibrary = (route: string, params: object) => service().post(route, { _host: 'T_HOST', ...params });
