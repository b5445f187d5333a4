import {
  dataOf,
  flag,
  id,
  listOf,
  maybe,
  maybeNumber,
  maybeText,
  number,
  requestSV,
  shape,
  text,
  type Clean,
  type ID,
} from '@/core/requests';

const remark = shape({
  id,
  portrait: maybeText,
  name: text,
  createTime: maybeNumber,
  text,
  /** `isSelf` is true if the signed-in pupil wrote the comment, `isHasAppraise` if the pupil has liked it. */
  isSelf: flag,
  isHasAppraise: flag,
  appraiseNum: number,
  childCommentNum: number,
});
export type Remark = Clean<typeof remark>;
export const remarks = shape({ total: number, list: listOf(remark) });
export const sentRemark = shape({ comment: maybe(remark) });
export const likes = shape({ appraiseNum: number });
export const taskCount = maybe(shape({ done: number, total: number }));

const ask = (action: string, params: Record<string, unknown>) => requestSV.jsonp(`liveCourse/${action}`, params);
const post = (action: string, params: Record<string, unknown>) => requestSV.post(`liveCourse/${action}`, params);

/** Loads a page of a lesson's comments or, with `commentID`, of the replies to one comment. */
export const getRemarks = async (courseCatalogID: ID, start: number, len: number, commentID?: ID) =>
  dataOf(remarks, await ask('getCourseCatalogComments', { courseCatalogID, start, len, commentID }));

export const say = async (courseCatalogID: ID, words: string, commentID?: ID) =>
  dataOf(sentRemark, await post('submitCourseComment', { data: { type: 1, courseCatalogID, text: words, commentID } }))
    .comment;

export async function toggleLike(one: Remark) {
  one.appraiseNum = dataOf(likes, await post('appraise', { commentID: one.id })).appraiseNum;
  one.isHasAppraise = !one.isHasAppraise;
}
export const removeRemark = (commentID: ID) => ask('removeComment', { commentID });

export const countTasks = async (catalogID: ID, uid?: ID) =>
  dataOf(taskCount, await ask('getTaskNumByCatalogID', { uid, catalogID }));
