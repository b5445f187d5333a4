const ranges: [from: number, text: string][] = [
  [50, '转码中，请等待'],
  [40, '转码失败'],
  [30, '课程暂未开放，敬请期待'],
  [20, '课程已结束，未发布录像'],
  [11, '课程暂未开始，敬请期待'],
];

/** Returns the message for a lesson that has a status code instead of a video URL, or undefined for a URL. */
export function statusText(value: string) {
  if (/^(https?|blob|app|file):|^\.{0,2}\//.test(value)) return undefined;
  return ranges.find(([from]) => Number(value) >= from)?.[1] ?? ranges[2]![1];
}

const isStream = (address: string) => /\.m3u8($|[?#])/i.test(address);

/** Sets a video's source, using hls.js for streams if the browser can't play them itself. Returns a cleanup function. */
export async function playSource(video: HTMLVideoElement, address: string): Promise<() => void> {
  if (!isStream(address) || video.canPlayType('application/vnd.apple.mpegurl')) {
    video.src = address;
    return () => {};
  }
  const { default: Hls } = await import('hls.js/light');
  const player = new Hls();
  player.on(Hls.Events.ERROR, (_, { fatal }) => {
    if (fatal) video.dispatchEvent(new Event('error'));
  });
  player.loadSource(address);
  player.attachMedia(video);
  return () => player.destroy();
}
