import { exclusive } from '@/core/exclusive';
import { usePrompt } from '@/core/prompt';
import { dataOf, failWith, requestP, sameId, shape, showFailure, submit, text } from '@/core/requests';
import { sessions, useUser, watchSignOut, type ChildRecord } from '@/core/session';
import { $camera } from '@/device/camera';
import { $fileTransfer } from '@/device/fileTransfer';

export const portraitReply = shape({ portraits: text });

/** Uploads a portrait and stores it. Only one at a time, because an older one that arrives late would replace the new one. */
const store = exclusive(async (picture: string, child?: ChildRecord) => {
  const url = await $fileTransfer.upload(picture, { from: 'avatar' }).catch(failWith('上传失败，请重新上传'));
  const reply = await submit(requestP, 'user/setPortraitsUrl', { url, ssk: child ? child.ssk : sessions.ssk });
  const user = useUser();
  const owner = child ? user.info?.children.find(({ uid }) => sameId(uid, child.uid)) : user.info;
  if (owner) owner.portrait = dataOf(portraitReply, reply).portraits || url;
  user.saveUser();
});

/**
 * Lets the parent choose a new portrait for a child or, without `child`, for their own account.
 * Resolves with true once it has changed, or false if the parent cancelled.
 */
export async function setPortraits(child?: ChildRecord): Promise<boolean> {
  const stillSignedIn = watchSignOut();
  const picture = await $camera.takeOrPick(
    { result: 'file' },
    {
      camera: '用于拍照更换头像',
      album: '用于获取本机图片更换头像',
    },
  );
  if (!picture) return false;
  await stillSignedIn();
  await usePrompt().loading.during(store(picture, child));
  return true;
}

/** Runs `setPortraits` and shows the result as a toast. */
export async function changePortrait(child?: ChildRecord) {
  const { showTip } = usePrompt();
  try {
    if (await setPortraits(child)) showTip('设置成功');
  } catch (error) {
    showFailure(error);
  }
}
