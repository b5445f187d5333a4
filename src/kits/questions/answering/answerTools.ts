import { appConf } from '@/core/config/appConf';
import { hasNative } from '@/core/native/channel';
import { isAndroid } from '@/core/native/environment';
import { usePrompt } from '@/core/prompt';
import { $camera, cropImage, type CameraOptions } from '@/device/camera';
import { getFile } from '@/device/files';
import { needsApp } from '@/device/needsApp';
import { noteBoardPlugin } from '@/device/plugins/noteBoardPlugin';
import { fileOf } from '@/device/recorder';
import { $topDrawingBoard } from '@/ui/drawing/boards';
import { $inputArea, type Typing } from '@/ui/inputs/inputArea';
import { recordVoice } from '@/ui/voice/recordVoice';
import type { Piece } from './pieces';

type Take = () => Promise<Piece | undefined>;

export interface AnswerTools {
  write: (typing?: Typing) => Promise<Piece | undefined>;
  draw: Take;
  pickPhoto: Take;
  shoot: Take;
  speak: Take;
}

const picture = (file?: string): Piece | undefined => (file ? { type: 'picture', file } : undefined);

/**
 * Takes or picks a photo and lets the user crop it. The Android app uses the system's cropper
 * unless `cropsInApp` is set; everywhere else our own cropper is used.
 */
async function takePicture(source: 'camera' | 'imagePick', size: CameraOptions, reason: string) {
  const isFile = hasNative('CameraPlugin') && isAndroid();
  const allowEdit = isFile && !appConf.cropsInApp;
  const taken = await $camera[source](
    { correctOrientation: true, ...size, allowEdit, result: isFile ? 'file' : 'data' },
    reason,
  );
  return picture(taken && !allowEdit ? await cropImage(taken) : taken);
}

async function draw() {
  if (!appConf.openHanvonPen || !isAndroid() || !noteBoardPlugin.isThere())
    return picture(await $topDrawingBoard.create());
  const { status, path } = await noteBoardPlugin.showBoard();
  return picture(status === 0 ? (await getFile(`file://${path}`)).localURL : undefined);
}

async function write(typing?: Typing): Promise<Piece | undefined> {
  const text = await $inputArea(typing);
  if (text) return { type: 'text', text };
  if (text === '') usePrompt().showTip('请输入答案');
  return undefined;
}

async function speak(): Promise<Piece | undefined> {
  if (await needsApp('语音输入', '录音')) return undefined;
  const recording = await recordVoice();
  if (!recording) return undefined;
  return { type: 'voice', file: await fileOf(recording), duration: recording.duration };
}

/** Returns the input tools for a written answer. Each resolves with undefined if the user cancels. */
export const answerTools = (
  size: CameraOptions = { quality: 80, targetWidth: 1080, targetHeight: 960 },
): AnswerTools => ({
  write,
  draw,
  pickPhoto: () => takePicture('imagePick', size, '用于获取本机图片答题'),
  shoot: () => takePicture('camera', size, '用于拍照答题'),
  speak,
});
