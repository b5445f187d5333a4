import { appTips } from '../profile';
import { usePrompt } from '../prompt';
import { ChunkGone, chunkFailed } from './loadChunk';

/** Shows a network error toast for a chunk that failed to load. A chunk removed by a new release is left to `offerNewRelease`. */
export function showLoadFailure(error: unknown) {
  if (!(error instanceof ChunkGone)) usePrompt().showTip(appTips().noNetwork);
}

/** Offers to reload the page when a chunk is missing because of a new release. Reloads only if the user confirms. */
export function offerNewRelease() {
  let isAsking = false;
  window.addEventListener(chunkFailed, async (event) => {
    if (isAsking || !((event as CustomEvent).detail instanceof ChunkGone)) return;
    isAsking = true;
    const wantsReload = await usePrompt().confirm({
      title: '应用已更新',
      body: '重新打开后即可继续使用，未保存的内容会丢失。',
      ok: '重新打开',
      cancel: '稍后',
    });
    isAsking = false;
    if (wantsReload) location.reload();
  });
}
