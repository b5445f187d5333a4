import { h } from 'vue';
import type { Navigation } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import type { ID } from '@/core/requests';
import { useUser } from '@/core/session';
import { useFamily } from '@/kits/pupil';
import type { CourseName } from './products';
import WhatFollows, { type StudyPlace } from './WhatFollows.vue';

/**
 * Shows a dialog that says where to find the course just bought, then goes back `steps`
 * screens. The default of 2 skips the checkout and the screen before it.
 */
export async function congratulate(
  course: CourseName,
  uid: ID | undefined,
  { back }: Pick<Navigation, 'back'>,
  { place = course === 'scoreCourse' ? 'pluvo' : 'computer', steps = 2 }: { place?: StudyPlace; steps?: number } = {},
) {
  const child = useFamily().childOf(uid);
  if (child && course === 'scoreCourse') {
    child.isBuyCourse = 1;
    useUser().saveUser();
  }
  await usePrompt().alert({
    title: '恭喜你，购买课程成功',
    body: () => h(WhatFollows, { place }),
    ok: '知道了',
    blockBack: true,
  });
  await back(steps);
}
