import { computed, onScopeDispose, ref, shallowRef } from 'vue';
import { hasNative } from '@/core/native/channel';
import { isAndroid } from '@/core/native/environment';
import { showFailure } from '@/core/requests';
import { isCustomized } from '@/core/start/tablet';
import { openStore } from '@/device/siblingApp';
import { systemFactory } from '@/device/update';
import { openParentApp } from '@/features/money/purchaseRequest/offerPurchase';

/** Returns the label and tap handler of the button that downloads and installs the parents' app. A tap during the download cancels it. */
export function useParentApp() {
  const file = ref('');
  const percent = ref(0);
  const download = shallowRef<AbortController>();
  onScopeDispose(() => download.value?.abort());

  const label = computed(() => {
    if (isCustomized.value) return '前往Tovaro下载Marevo';
    if (download.value) return `${Math.floor(percent.value)}%...取消下载`;
    return file.value ? '点击安装' : '下载MarevoAPP';
  });

  async function fetch() {
    const running = new AbortController();
    download.value = running;
    percent.value = 0;
    try {
      const offer = await systemFactory.findApp('com.qelv.marevo');
      if (running.signal.aborted) return;
      if (!offer) return await openParentApp();
      file.value = await systemFactory.downloadApk(offer.url, {
        signal: running.signal,
        onProgress({ loaded, total }) {
          percent.value = (loaded / total) * 100;
        },
      });
    } catch (error) {
      if (!running.signal.aborted) showFailure(error);
    } finally {
      if (download.value === running) download.value = undefined;
    }
  }

  /**
   * Handles a tap on the button. It does not return the download's promise, because the button
   * ignores taps while a promise is pending, and the user could then not cancel.
   */
  function tap() {
    if (isCustomized.value) return openStore();
    if (!isAndroid() || !hasNative()) return openParentApp();
    if (file.value) return systemFactory.installPackage(file.value);
    if (!download.value) return void fetch();
    download.value.abort();
    download.value = undefined;
  }

  return { label, tap };
}
