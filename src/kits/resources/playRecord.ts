import { reactive } from 'vue';
import { useAppProfile } from '@/core/profile';
import { dataOf, number, shape } from '@/core/requests';
import { wait } from '@/core/wait';
import type { ResourceRecord } from './types';

/** Reports a play of a video to the academy. Failures are ignored. */

export async function countPlay(resource: ResourceRecord) {
  const record = reactive(resource);
  try {
    const request = await useAppProfile().resourceService();
    await request.jsonp('resource/savePlayRecord', { typeID: record.type, resourceID: record.id });
    record.playNum = Number(record.playNum ?? 0) + 1;
  } catch {
    /* A missed play count doesn't matter. */
  }
}

export const lastPlay = shape({ dura: number });

/** Loads the position at which the video was left, in seconds; 0 if the request fails. */
async function lastPosition({ id }: ResourceRecord) {
  const request = await useAppProfile().resourceService();
  return request.jsonp('user/lastPlayRecord', { cid: id }).then(
    (reply) => dataOf(lastPlay, reply).dura,
    () => 0,
  );
}

export async function savePosition({ id }: ResourceRecord, seconds: number) {
  const request = await useAppProfile().resourceService();
  await request.post('user/savePlayRecord', { data: { cid: id, dura: Math.floor(seconds) } }).catch(() => {});
}

/** How long to wait for the last position before starting the video, in milliseconds. */
const patience = 3000;

/** Loads the position at which to resume a video. Returns it as `startAt`, with `keep` for saving the new position. */
export async function resumePlay(record: ResourceRecord) {
  let left: number | undefined;
  const asked = lastPosition(record).then((seconds) => {
    left = seconds;
  });
  await Promise.race([asked, wait(patience)]);
  const startAt = left;
  return {
    startAt,
    /**
     * Saves the new position. If the stored position arrived too late to resume from, the video
     * started at 0; then save only a position that is past the stored one.
     */
    async keep(position: number) {
      if (startAt !== undefined || (left !== undefined && position > left)) await savePosition(record, position);
    },
  };
}
