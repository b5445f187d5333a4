import { defineStore } from 'pinia';
import { computed, ref, shallowRef } from 'vue';
import { appConf } from '@/core/config/appConf';
import { hasNative } from '@/core/native/channel';
import { isIOS } from '@/core/native/environment';
import { isMainApp, useAppProfile } from '@/core/profile';
import { useUser } from '@/core/session';
import { openUrl } from '@/device/outside';
import { systemFactory, type AppUpdateOffer } from '@/device/update';

declare module '@/core/profile' {
  interface AppProfile {
    /** True if the update screen opens with the new version that the app already knows. Otherwise it opens with "检查更新". */
    opensWithUpdate?: boolean;
  }
}

/** The states of the update process, each with the button's label. */
const stages = {
  start: '检查更新',
  checking: '正在检查....',
  checkFailed: '检查失败  点击重试',
  newest: '已是最新版本',
  inStore: '有新的版本',
  offered: '发现新版本  点击下载',
  downloading: '',
  downloadFailed: '下载失败  点击重试',
  ready: '点击安装',
  installFailed: '安装失败  点击重试',
};

type Stage = keyof typeof stages;

const hotUpdate = 1;

/**
 * Store for the manual update. Each tap on the button starts the next step: check,
 * download, install. A download continues when the user leaves the screen.
 */
export const useUpdate = defineStore('update', () => {
  const stage = ref<Stage>('start');
  const offer = shallowRef<AppUpdateOffer>();
  const percent = ref(0);
  let file = '';
  let download = new AbortController();

  const label = computed(() => {
    if (stage.value !== 'downloading') return stages[stage.value];
    if (percent.value >= 100) return stages.ready;
    return percent.value ? `${Math.floor(percent.value)}%...取消下载` : '0%';
  });

  /** Shows an update, unless there is none or only a hot update, which the app installs by itself. */
  function show(update?: AppUpdateOffer) {
    offer.value = update?.updateType === hotUpdate ? undefined : update;
    if (offer.value) stage.value = isIOS() || !hasNative() ? 'inStore' : 'offered';
  }

  /** Resets the state when the screen opens, unless a download is running or ready to install. */
  function begin() {
    if (stage.value === 'downloading' || stage.value === 'ready') return;
    stage.value = 'start';
    show(useAppProfile().opensWithUpdate ? systemFactory.versionData.update : undefined);
  }

  // On an iPhone, a sub-app's offer may be the Android package.
  const openStore = () => openUrl((isIOS() && !isMainApp() ? '' : offer.value?.url) || appConf.APPSTORE_URL, true);

  async function check() {
    stage.value = 'checking';
    const { info } = useUser();
    try {
      const { update } = await systemFactory.checkUpdate({ uid: info?.uid });
      stage.value = 'newest';
      show(update);
    } catch {
      stage.value = 'checkFailed';
      return;
    }
    if (offer.value && isIOS()) openStore();
  }

  async function install(failed: Stage) {
    try {
      await systemFactory.installPackage(file);
    } catch {
      stage.value = failed;
    }
  }

  async function fetch(wanted: AppUpdateOffer) {
    stage.value = 'downloading';
    percent.value = 0;
    download = new AbortController();
    const { signal } = download;
    try {
      file = await systemFactory.downloadUpdateApk(wanted, {
        signal,
        onProgress({ loaded, total }) {
          percent.value = (loaded / total) * 100;
        },
      });
    } catch {
      stage.value = signal.aborted ? 'offered' : 'downloadFailed';
      return;
    }
    stage.value = 'ready';
    await install('ready');
  }

  const askAndFetch = () => systemFactory.withUpdatePermission(() => fetch(offer.value!));

  const taps: Partial<Record<Stage, () => unknown>> = {
    start: check,
    checkFailed: check,
    inStore: openStore,
    offered: askAndFetch,
    downloadFailed: askAndFetch,
    installFailed: askAndFetch,
    downloading: () => percent.value < 100 && download.abort(),
    ready: () => install('installFailed'),
  };

  const tap = () => void taps[stage.value]?.();

  return { stage, offer, percent, label, begin, tap };
});
