import { appConf } from '@/core/config/appConf';
import { isAndroid } from '@/core/native/environment';
import { usePrompt } from '@/core/prompt';
import { fileDownload } from '@/device/files';
import { drawingBoardPlugin } from '@/device/plugins/drawingBoardPlugin';
import { $topDrawingBoard } from '@/ui/drawing/boards';

const drawInApp = (uri: string) =>
  new Promise<string | undefined>((resolve) => {
    const answered = (isConfirmed: boolean, isBlank: boolean) => {
      resolve(isConfirmed && !isBlank ? $topDrawingBoard.getImg() : undefined);
      $topDrawingBoard.remove();
    };
    void $topDrawingBoard.create({ uri, color: '#ff0000', answered }).then(() => resolve(undefined));
  });

async function drawNatively(url: string) {
  const { loading, showTip } = usePrompt();
  const copying = fileDownload({ url, dir: `${appConf.dataDirectory}/cache`, name: 'commented.jpg', overwrite: true });
  // `toOpen` rejects if the teacher presses back.
  const copy = await loading.toOpen(copying.catch(() => showTip('网络连接失败'))).catch(() => undefined);
  if (!copy) return undefined;
  const { path, isEdit, status } = await drawingBoardPlugin.showDrawingBoard({ path: copy.nativeURL });
  return isEdit && status === 0 ? `file://${path}` : undefined;
}

/**
 * Lets the user draw on an image; the Android app uses its native drawing board.
 * Resolves with the edited image, or undefined if nothing was drawn.
 */
export const drawOn = (url: string): Promise<string | undefined> =>
  isAndroid() && drawingBoardPlugin.isThere() ? drawNatively(url) : drawInApp(url);
