import { openResourceExam, openResourceExercise } from '@/kits/questions/question';
import { openResource } from '@/kits/resources';
import { resourceTypeOf } from '@/kits/resources/resourceTypes';
import type { LessonResource } from './api';

/** Opens a resource that was shown in a lesson. Passes no resource id, so the viewer has no favourite button and counts no plays. */
export async function openShown({ type, examID, exerciseID, title, url, cache, size }: LessonResource) {
  const opens = resourceTypeOf({ type })?.opens;
  const id = examID ?? exerciseID;
  if (opens === 'exercise') return id && openResourceExercise({ id });
  if (opens === 'exam') return id && openResourceExam({ id, title });
  if (opens && opens !== 'course')
    await openResource({ title, size, url: ((opens === 'video' || opens === 'audio') && cache) || url, itype: opens });
}
