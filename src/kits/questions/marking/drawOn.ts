import { appConf } from '@/core/config/appConf';
import { isAndroid } from '@/core/native/environment';
import { usePrompt } from '@/core/prompt';
import { deleteFile, fileDownload } from '@/device/files';
import { drawingBoardPlugin } from '@/device/plugins/drawingBoardPlugin';
import { uniqueTime } from '@/device/uniqueTime';
import { $topDrawingBoard } from '@/ui/drawing/boards';

type Upload = (drawing: string) => Promise<string>;

const drawInApp = (uri: string) =>
  new Promise<string | undefined>((resolve) => {
    const answered = (isConfirmed: boolean, isBlank: boolean) => {
      resolve(isConfirmed && !isBlank ? $topDrawingBoard.getImg() : undefined);
      $topDrawingBoard.remove();
    };
    void $topDrawingBoard.create({ uri, color: '#ff0000', answered }).then(() => resolve(undefined));
  });

async function drawNatively(url: string, upload: Upload) {
  const { loading, showTip } = usePrompt();
  // Give each copy its own name. Otherwise, if an earlier download is still running, the board would open that image.
  const copying = fileDownload({ url, dir: `${appConf.dataDirectory}/cache`, name: `${uniqueTime()}.jpg` });
  try {
    // `toOpen` rejects if the teacher presses back.
    const copy = await loading.toOpen(copying.catch(() => showTip('网络连接失败'))).catch(() => undefined);
    if (!copy) return undefined;
    const { path, isEdit, status } = await drawingBoardPlugin.showDrawingBoard({ path: copy.nativeURL });
    return isEdit && status === 0 ? await upload(`file://${path}`) : undefined;
  } finally {
    copying.then(({ nativeURL }) => deleteFile(nativeURL)).catch(() => {});
  }
}

/**
 * Lets the user draw on an image, and uploads the result; the Android app uses its native drawing board.
 * Resolves with the URL from `upload`, or with undefined if nothing was drawn.
 */
export async function drawOn(url: string, upload: Upload) {
  if (isAndroid() && drawingBoardPlugin.isThere()) return drawNatively(url, upload);
  const drawing = await drawInApp(url);
  return drawing && upload(drawing);
}
