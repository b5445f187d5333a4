import { edition } from '@/core/config/edition';
import { hasNative } from '@/core/native/channel';
import { isMainApp } from '@/core/profile';
import { usePrompt } from '@/core/prompt';

/**
 * In a browser, tells the user that the feature needs the phone app and returns true. A standalone sub-app
 * has no app to recommend, so it only shows a toast that `action` is unsupported.
 */
export async function needsApp(feature: string, action = feature): Promise<boolean> {
  if (hasNative()) return false;
  const { alert, showTip } = usePrompt();
  if (isMainApp() || edition() === 'inside') await alert({ body: `暂不支持[${feature}]功能,\n请安装MarevoAPP使用此功能`, ok: '知道了' });
  else showTip(`暂不支持${action}功能`);
  return true;
}
