import { reactive } from 'vue';
import { useProfile } from '@/core/profile';
import { dataOf, number, shape } from '@/core/requests';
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
export async function lastPosition({ id }: ResourceRecord) {
  const request = await useProfile().resourceService();
  return request.jsonp('user/lastPlayRecord', { cid: id }).then((reply) => dataOf(lastPlay, reply).dura, () => 0);
}

export async function savePosition({ id }: ResourceRecord, seconds: number) {
  const request = await useProfile().resourceService();
  await request.post('user/savePlayRecord', { data: { cid: id, dura: Math.floor(seconds) } }).catch(() => {});
}
