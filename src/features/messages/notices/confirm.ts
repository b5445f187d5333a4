import { emit } from '@/core/events';
import { usePrompt } from '@/core/prompt';
import { failWith, type ID } from '@/core/requests';
import { hasNative } from '@/core/native/channel';
import { $fileTransfer } from '@/device/fileTransfer';
import { $signDrawingBoard } from '@/ui/drawing/boards';
import { confirmNotice } from './api';

/** Confirms a notice and emits the event that updates the list. */
export async function confirm(_id: ID, signature?: string) {
  await confirmNotice(_id, signature);
  emit('notice.nomsgconfirm', _id);
}

/** Asks for the parent's signature and confirms the notice with it. Resolves with false if the parent doesn't sign. */
export async function confirmBySignature(_id: ID) {
  const signature = await $signDrawingBoard.create();
  if (!signature) return false;
  const from = hasNative() ? '通知' : 'marevonotices';
  const send = async () => {
    const address = await $fileTransfer.upload(signature, { from }).catch(failWith('上传失败'));
    await confirm(_id, address);
  };
  await usePrompt().loading.during(send(), '正在提交');
  return true;
}
