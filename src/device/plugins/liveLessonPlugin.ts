import { callNative, hasNative } from '@/core/native/channel';

const service = 'LiveLessonPlugin';

/** The native viewer for live lessons. */
export const liveLessonPlugin = {
  isThere: () => hasNative(service),
  /** Opens a lesson's room. `lesson` is the platform's data, passed on unchanged. */
  login: (lesson: Record<string, unknown>) => callNative<void>(service, 'login', [lesson]),
};
