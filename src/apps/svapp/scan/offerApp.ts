import { isAndroid } from '@/core/native/environment';
import { useOverlays } from '@/core/overlays';
import { usePrompt } from '@/core/prompt';
import { needsApp } from '@/device/needsApp';
import { systemFactory } from '@/device/update';
import type { AppOffer } from './api';

/** Offers to download the app named by a scanned QR code. If the offer has both of its images, an advertising screen is shown first. */
export async function offerApp(app: AppOffer) {
  if (app.imageUrl && app.backgroundUrl && !(await useOverlays().open(() => import('./AppOfferPage.vue'), { app })))
    return;
  const { confirm, showTip } = usePrompt();
  if (!(await confirm({ title: '提示', body: `确定下载:${app.url.split('/').at(-1)}` }))) return;
  if (await needsApp('应用下载')) return;
  if (!isAndroid()) return showTip('这个应用只能装在安卓设备上');
  await systemFactory
    .installInBackground((options) => systemFactory.downloadApk(app.url, options))
    .catch(() => showTip('下载失败'));
}
