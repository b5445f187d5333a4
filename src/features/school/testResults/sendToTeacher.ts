import { runExclusively } from '@/core/exclusive';
import { useOverlays } from '@/core/overlays';
import type { ID } from '@/core/requests';
import type { Classroom } from '@/kits/pupil';

type Asking = Pick<Classroom, 'request'>;

/** Sends a result to a teacher. Refuses a second send meanwhile, because the user may have closed the busy chooser and opened it again. */
export const sendResult = ({ request }: Asking, params: { uid: ID; classId: ID; aeid?: ID }) =>
  runExclusively(`sendResult ${params.aeid}`, () =>
    request.jsonp('class/sendToTeacher', { _host: 'IAS_HOST', ...params }),
  );

/**
 * Lets the user send a result to one of the child's teachers. Resolves with true if it was sent before the
 * chooser was closed. `onSent` is called also if it arrives later.
 */
export const sendToTeacher = async (classroom: Asking, aeid: ID | undefined, onSent: () => void) =>
  (await useOverlays().open(() => import('./TeacherChooser.vue'), { classroom, aeid, onSent })) ?? false;
