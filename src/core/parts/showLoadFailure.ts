import { appTips } from '../profile';
import { usePrompt } from '../prompt';
import { PartGone, partFailed } from './loadPart';

/** Tells why something did not open. That the app is out of date is told for all parts alike, below. */
export function showLoadFailure(error: unknown) {
  if (!(error instanceof PartGone)) usePrompt().showTip(appTips().noNetwork);
}

/** After a release, the files of a page that is still open are gone from the server. It is opened anew only when its user says so. */
export function offerNewRelease() {
  let isAsking = false;
  window.addEventListener(partFailed, async (event) => {
    if (isAsking || !((event as CustomEvent).detail instanceof PartGone)) return;
    isAsking = true;
    const wantsReload = await usePrompt().confirm({
      title: '应用已更新', body: '重新打开后即可继续使用，未保存的内容会丢失。', ok: '重新打开', cancel: '稍后',
    });
    isAsking = false;
    if (wantsReload) location.reload();
  });
}
