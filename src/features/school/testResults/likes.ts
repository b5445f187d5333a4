import { dataOf, listOf, text, type ID } from '@/core/requests';
import type { Classroom } from '@/kits/pupil';

export const likeNames = listOf(text);

/** Loads the names of the classmates who liked an answer. */
export const getLikeNames = async ({ request }: Pick<Classroom, 'request'>, aexid?: ID) =>
  dataOf(likeNames, await request.jsonp('exam/getItemLikeUserName', { _host: 'DS2_HOST', aexid }));
