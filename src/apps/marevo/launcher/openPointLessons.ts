import { useAppState } from '@/core/launcher/appState';
import type { ID } from '@/core/requests';
import { useFamily } from '@/kits/pupil';

/** Opens the lessons on a knowledge point in zor, as the selected child. */
export const openPointLessons = (subjectID: ID | undefined, tagID: ID) =>
  useAppState().goZor('tab.resource', { ssk: useFamily().childS?.ssk, type: 'knowledge', id: subjectID, tagID });
