import { runMode } from '@/core/config/runMode';
import { hasNative } from '@/core/native/channel';
import { isMainApp } from '@/core/profile';
import { usePrompt } from '@/core/prompt';

/**
 * Returns true in a browser, after telling the user that a feature is unavailable there. Returns false in the native app.
 * Marevo and the sub-apps inside it show a dialog that recommends installing the app. A standalone sub-app shows only a toast.
 */
export async function needsApp(feature: string, action = feature): Promise<boolean> {
  if (hasNative()) return false;
  const { alert, showTip } = usePrompt();
  if (isMainApp() || runMode() === 'inside')
    await alert({ body: `暂不支持[${feature}]功能,\n请安装MarevoAPP使用此功能`, ok: '知道了' });
  else showTip(`暂不支持${action}功能`);
  return true;
}
