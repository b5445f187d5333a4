import { isIOS } from '@/core/native/environment';
import { usePrompt } from '@/core/prompt';

/** On iPhones, says that answer cards can't be scanned or photographed there, and resolves with true. */
export async function refuseOnIOS() {
  if (!isIOS()) return false;
  await usePrompt().alert({ body: 'IOS版暂不支持扫卷功能，请移步到安卓版或PC端。', ok: '知道了' });
  return true;
}
