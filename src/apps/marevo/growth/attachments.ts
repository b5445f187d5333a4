/*
 * Lets the user pick one photo or one document and returns it as an `Attachment`, which
 * `sendReport` later uploads. Both pickers resolve with undefined if there is nothing to attach.
 */
import { hasNative } from '@/core/native/channel';
import { usePrompt } from '@/core/prompt';
import { $camera } from '@/device/camera';
import { pickDocuments } from '@/device/files/documents';
import { documentIcon } from './files';

/** A photo or document attached to a report as evidence. */
export interface Attachment {
  kind: 'photo' | 'document';
  name: string;
  /** A data URL, a file path on the phone, or a browser `File`. */
  source: string | File;
}

const taken = 'doc,docx,xls,xlsx,ppt,pptx,pdf格式';

export async function pickPhoto(): Promise<Attachment | undefined> {
  const quality = hasNative('CameraPlugin') ? 100 : 80;
  const source = await $camera.imagePick(
    { quality, result: 'file', targetWidth: 1080, targetHeight: 960, allowEdit: false },
    '用于获取本机文件上传佐证材料',
  );
  return source ? { kind: 'photo', name: '照片', source } : undefined;
}

export async function pickDocument(): Promise<Attachment | undefined> {
  const { showTip } = usePrompt();
  const [document, ...others] = await pickDocuments();
  if (!document) return undefined;
  // The count is checked before the type, so two files of a wrong type get this message. `void`
  // turns the toast call into the undefined result.
  if (others.length) return void showTip(`只支持单个文件上传，且只支持${taken}`);
  if (!documentIcon(document.name)) return void showTip(`只支持${taken}`);
  // `take` runs last, so a refused document is never taken.
  return { kind: 'document', name: document.name, source: await document.take() };
}
