import { useOverlays } from '@/core/overlays';
import { useAppProfile } from '@/core/profile';
import { usePrompt } from '@/core/prompt';
import { hasFileSystem } from '@/device/files';
import { officePlugin } from '@/device/plugins/officePlugin';
import { showPhotos } from '@/ui/photos/photoSwipe';
import { isMediaAddress, sharePlayerPage } from './addresses';
import { hasNativeVideo, playNatively } from './nativeVideo';
import { countPlay, resumePlay, savePosition } from './playRecord';
import { isTaskDone } from './studyRule';
import type { ResourceRecord, ResourceViewRequest, ResourceVisit, StudyTaskItem } from './types';

declare module '@/core/profile' {
  interface AppProfile {
    /** Selects what the academy records about videos: the play count or the last position. By default neither. */
    keepsOfVideos?: 'plays' | 'position';
    /**
     * Selects how documents open on a phone:
     * - `'phoneReader'`: in the phone's built-in reader, if it has one
     * - `'otherApp'`: downloaded, then opened in another app on the phone
     * - omitted: in a web viewer
     */
    documentsOpenIn?: 'phoneReader' | 'otherApp';
  }
}

export async function openSharePlayer(props: {
  lesson: ResourceRecord;
  record?: ResourceRecord;
  task?: ResourceRecord;
}) {
  if (!sharePlayerPage(props.lesson)) usePrompt().showTip('资源地址无效，无法打开');
  else await useOverlays().open(() => import('./SharePlayer.vue'), props);
}

/** Tries to open a document in the phone's reader. Resolves with false if the app has to show it instead. */
const readOutside = async (title: string, url: string) =>
  useAppProfile().documentsOpenIn === 'phoneReader' &&
  (await officePlugin.canOpen()) &&
  officePlugin.openOffice({ url, title: title || '查看' }).then(
    () => true,
    () => false,
  );

/**
 * Shows one resource: a video, a recording, a document, images, or a lesson of an
 * external platform. Resolves when the viewer is closed.
 * If an unfinished study `task` is given, calls `request.finishItem` if the user has viewed enough, or once another app has
 * opened the document. Callers with their own rule for that can use the result, which has the time spent and the playback position.
 */
export async function openResource(
  request: ResourceViewRequest,
  task?: StudyTaskItem,
): Promise<ResourceVisit | undefined> {
  const { title = '', itype, url = '', finishItem, startAt } = request;
  const { showTip } = usePrompt();
  const record = request.record ?? (request.type ? request : undefined);
  const heart = request.isHideFavor ? undefined : record;
  const { keepsOfVideos, documentsOpenIn } = useAppProfile();
  if (keepsOfVideos === 'plays' && itype === 'video' && record?.type) void countPlay(record);

  const lesson = [record, task].find((one) => one?.swlid);
  if (lesson) return void (await openSharePlayer({ lesson, record, task }));

  if (itype === 'pictures') {
    const photos = [url].flat().filter((photo) => photo && isMediaAddress(photo));
    if (!photos.length) return void showTip('暂无数据');
    finishItem?.();
    return void (await showPhotos(photos, request.index, true));
  }

  const address = String(url);
  if (/\.swf$/i.test(address)) return void showTip('不能播放flash格式视频');
  if (!address || !isMediaAddress(address)) return void showTip('资源地址无效，无法打开');

  const isOutside = itype === 'file' && documentsOpenIn === 'otherApp' && hasFileSystem();
  const isUnfinished = () => task && Number(task.status) !== 1;
  const startTime = Date.now();
  const visit = { elapsed: 0, position: 0, length: 0 };
  const watched =
    itype === 'video' && hasNativeVideo() ? await playNatively(title, address).catch(() => undefined) : undefined;
  if (watched !== undefined) {
    visit.length = visit.position = watched;
  } else if (itype !== 'file' || !(await readOutside(title, address))) {
    const goesOn = keepsOfVideos === 'position' && itype === 'video' && Boolean(request.id);
    const props = {
      title,
      view: itype,
      url: address,
      startAt,
      record: heart,
      task,
      size: request.size,
      isOutside,
      onOpened: () => {
        if (isUnfinished()) finishItem?.();
      },
      onProgress: (position: number, length: number) => Object.assign(visit, { position, length }),
    };
    let play: Awaited<ReturnType<typeof resumePlay>> | undefined;
    await useOverlays().open(async () => {
      if (goesOn && startAt === undefined) {
        play = await resumePlay(request);
        props.startAt = play.startAt;
      }
      return import('./ResourceViewer.vue');
    }, props);
    // Don't overwrite the saved position if the video never started playing.
    if (goesOn && visit.length) void (play ? play.keep(visit.position) : savePosition(request, visit.position));
  }
  visit.elapsed = Date.now() - startTime;

  if (isUnfinished() && !isOutside) {
    const isDone = isTaskDone(itype, visit.elapsed, Number(request.duration || task?.duration || visit.length));
    if (isDone) finishItem?.();
    else if (isDone === false && finishItem) showTip('学习时间太短，该学习任务未完成');
  }
  return visit;
}
