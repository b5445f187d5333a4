import { call, hasNative } from '@/core/native/channel';

const service = 'LiveLessonPlugin';

/** The maker's live lessons. */
export const liveLessonPlugin = {
  isThere: () => hasNative(service),
  /** Opens a lesson's room; what the platform says of it is handed on as it came. */
  login: (lesson: Record<string, unknown>) => call<void>(service, 'login', [lesson]),
};
