import { reactive } from 'vue';
import { useProfile } from '@/core/profile';
import { dataOf, number, shape } from '@/core/requests';
import { wait } from '@/core/wait';
import type { ResourceRecord } from './types';

/** What the academy keeps of played videos. Nobody is told when it cannot. */

export async function countPlay(resource: ResourceRecord) {
  const record = reactive(resource);
  try {
    const request = await useProfile().resourceService();
    await request.jsonp('resource/savePlayRecord', { typeID: record.type, resourceID: record.id });
    record.playNum = Number(record.playNum ?? 0) + 1;
  } catch { /* The next play counts again. */ }
}

export const lastPlay = shape({ dura: number });

/** Where the video was left, in seconds; 0 where the platform cannot say. */
async function lastPosition({ id }: ResourceRecord) {
  const request = await useProfile().resourceService();
  return request.jsonp('user/lastPlayRecord', { cid: id }).then((reply) => dataOf(lastPlay, reply).dura, () => 0);
}

export async function savePosition({ id }: ResourceRecord, seconds: number) {
  const request = await useProfile().resourceService();
  await request.post('user/savePlayRecord', { data: { cid: id, dura: Math.floor(seconds) } }).catch(() => {});
}

/** How long a video waits to learn where it was left. */
const patience = 3000;

/** Lets a video go on where it was left. */
export async function resumePlay(record: ResourceRecord) {
  let left: number | undefined;
  const asked = lastPosition(record).then((seconds) => {
    left = seconds;
  });
  await Promise.race([asked, wait(patience)]);
  const startAt = left;
  return {
    startAt,
    /** Begun anew because the answer was late, a video keeps its place until it is passed. */
    async keep(position: number) {
      if (startAt !== undefined || (left !== undefined && position > left)) await savePosition(record, position);
    },
  };
}
