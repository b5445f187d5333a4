import { useNavigation } from '@/core/navigation';
import { usePrompt } from '@/core/prompt';
import { showFailure } from '@/core/requests';
import { $camera } from '@/device/camera';
import { checkBought } from '@/features/academy/liveCourse/enterLesson';
import { courseWork } from '@/features/academy/liveCourse/work/courseWork';
import { openResource } from '@/kits/resources';
import { isVideo, videoOf } from '@/kits/resources/scannedContent';
import { lookUpCode } from './api';
import { placeOf } from './places';

/** Scans a QR code in the printed course material, and opens the lesson or paper that it stands for. */
export async function scanCode() {
  const prompt = usePrompt();
  if (!(await checkBought('您还未购买课程，无法扫描查看辅材课程资源，购买课程学习所有课程'))) return undefined;
  try {
    const code = await $camera.scan();
    if (!code) return undefined;
    const { content, lesson } = await prompt.loading.toOpen(lookUpCode(code));
    if (lesson) return await courseWork.playRecording(lesson);
    const video = content && videoOf(content);
    if (video) return await openResource({ ...video, itype: 'video' });
    if (!content || isVideo(content) || !content.diagnosis) return prompt.showTip('未知二维码');
    return await useNavigation().open(placeOf(content.diagnosis));
  } catch (error) {
    return showFailure(error);
  }
}
