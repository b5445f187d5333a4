import { reactive } from 'vue';
import { useAppProfile } from '@/core/profile';
import { dataOf, number, shape, type RequestFailure } from '@/core/requests';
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

/**
 * Loads the position at which the video was left, in seconds. Returns undefined if the request got no reply, and 0 if it was
 * refused, because the platform may refuse it for a video that was never watched.
 */
async function lastPosition({ id }: ResourceRecord) {
  const request = await useAppProfile().resourceService();
  return request.jsonp('user/lastPlayRecord', { cid: id }).then(
    (reply) => dataOf(lastPlay, reply).dura,
    ({ kind }: RequestFailure) => (kind === 'reply' ? 0 : undefined),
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
  const ask = async () => {
    left = (await lastPosition(record)) ?? left;
  };
  await Promise.race([ask(), wait(patience)]);
  const startAt = left;
  return {
    startAt,
    /**
     * Saves the new position. If the stored position arrived too late to resume from, or not at all, the video
     * started at 0; then save only a position that is past the stored one.
     */
    async keep(position: number) {
      if (left === undefined) await ask();
      if (startAt !== undefined || (left !== undefined && position > left)) await savePosition(record, position);
    },
  };
}
