import { onScopeDispose, reactive } from 'vue';
import { usePrompt } from '@/core/prompt';
import { getFile } from '@/device/files';
import { isNetworkConnect } from '@/device/network';
import { iasPlugin, type ScanSession } from '@/device/plugins/iasPlugin';
import { RecognitionFailure, type ScannedCard } from '@/device/plugins/scannedCard';
import { filesOf, removeFiles } from '@/features/school/sheetScan/cardFiles';
import { inTime } from '@/features/school/sheetScan/inTime';
import { takePhoto } from './takePhoto';

const unreadable = '图片无法识别，请重新拍摄';
const unread: Record<number, string> = {
  [RecognitionFailure.noFrame]: '图片无法识别，请将黑色边框置于镜头内',
  [RecognitionFailure.noQrCode]: '二维码无法识别清楚，请重新拍摄',
  [RecognitionFailure.outdated]: '识别失败，应用版本过低',
};

export const networkHint = async () =>
  (await isNetworkConnect()) ? '连接网络失败,请检查网络' : '无法连接网络,请检查网络';

export interface PhotoOptions {
  session: () => ScanSession;
  /** Called with each recognised card, to store or reject it. */
  take: (card: ScannedCard) => Promise<unknown>;
  /** Called with the recogniser's error status. If that status means a card from another platform, it shows a message and returns true. */
  isForeign?: (status: number, refuse: (hint: string) => void) => boolean;
}

/** Photographs and recognises answer cards one by one. Deletes their image files when the screen is closed. */
export function usePhotoReader({ session, take, isForeign }: PhotoOptions) {
  const view = reactive({
    /** File URL of the last photo taken. */
    picture: '',
    hint: '',
    hasFailed: false,
    isReading: false,
  });
  /** Paths of all the cards' image files on the phone. */
  const files = new Set<string>();
  /** Reason shown if the user tries to hand in before any card was accepted. */
  let reason = '图片识别失败';
  let isOver = false;
  onScopeDispose(() => {
    isOver = true;
    void removeFiles(files);
  });

  const say = (hint: string, hasFailed = false) => Object.assign(view, { hint, hasFailed });

  function refuse(hint: string, why = reason): undefined {
    reason = why;
    say(hint, true);
  }

  async function recognize(photo: string) {
    try {
      const { nativeURL } = await getFile(photo);
      // Use a timeout, because the native recogniser makes a server request for each card and could hang.
      return (
        (await inTime(() => iasPlugin.recognize({ path: nativeURL, ...session() }))) ??
        refuse(unreadable, '图片识别失败')
      );
    } catch (error) {
      const { status = 0 } = (error ?? {}) as { status?: number };
      if (isForeign?.(status, refuse)) return undefined;
      return refuse(
        status === RecognitionFailure.network ? await networkHint() : (unread[status] ?? unreadable),
        '图片识别失败',
      );
    }
  }

  async function read(photo: string) {
    Object.assign(view, { picture: photo, isReading: true });
    files.add(photo);
    say('正在识别......');
    const card = await recognize(photo);
    for (const path of card ? filesOf(card) : []) files.add(path);
    if (isOver) return void removeFiles(files);
    try {
      if (card) await take(card);
    } catch (error) {
      console.error(error);
      refuse('识别失败，请重新拍摄');
    }
    view.isReading = false;
  }

  /** If a photo is still being recognised, shows a toast and returns true. */
  function isBusy() {
    if (view.isReading) usePrompt().showTip('正在识别，请稍后!');
    return view.isReading;
  }

  async function takeNext() {
    if (isBusy()) return;
    const photo = await takePhoto();
    if (photo) await read(photo);
  }

  return { view, read, takeNext, isBusy, say, refuse, files, isOver: () => isOver, reason: () => reason };
}
