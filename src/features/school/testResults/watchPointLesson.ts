import { useNavigation } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { dataOf } from '@/core/requests';
import type { PointLesson } from '@/features/school/wrongBook/wrongQuestion';
import { requestPV } from '@/kits/pupil';
import { courseFlags } from '@/kits/pupil/courses';
import { openResource } from '@/kits/resources';
import { ResourceKind } from '@/kits/resources/resourceKind';

/**
 * Plays a knowledge point's video lesson if the child has bought the video course
 * (`trevinCourse`). Otherwise opens that course's sales screen.
 */
export async function watchPointLesson({ id, title, url, duration }: PointLesson) {
  const { loading, showTip } = usePrompt();
  const reply = await loading.toOpen(requestPV.jsonp('user/getUserCourseStat').catch(() => undefined));
  if (!reply) return showTip('打开失败,请重试');
  if (!dataOf(courseFlags, reply).buyStat.trevinCourse) return useNavigation().go('main.buyIntroduce365');
  await openResource({ id, title, url, duration, itype: 'video', type: ResourceKind.lecture, isHideFavor: true });
}
