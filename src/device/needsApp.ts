import { hasNative } from '@/core/native/channel';
import { usePrompt } from '@/core/prompt';

/** In a browser, says that this is only in the phone app, and is true. */
export async function needsApp(feature: string): Promise<boolean> {
  if (hasNative()) return false;
  await usePrompt().alert({ body: `暂不支持[${feature}]功能,\n请安装MarevoAPP使用此功能`, ok: '知道了' });
  return true;
}
