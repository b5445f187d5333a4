import { useNavigation } from '@/core/navigation';
import type { ID } from '@/core/requests';
import { takeFirstPhoto } from '@/features/school/photoSheet/takePhoto';
import { refuseOnIOS } from './refuseOnIOS';

/** Takes the first photo, then opens the screen for taking more. */
export async function photographSheet(sheet: { classId?: ID; itemId?: ID; examID?: ID; examTitle?: string }) {
  if (await refuseOnIOS()) return;
  const src = await takeFirstPhoto('拍卷');
  if (src) await useNavigation().go('main.stuHomeworkCamera', { src, ...sheet });
}
