import { useFamily } from '.';

export const noClassroomAccount = '当前孩子没有关联Banvo账号！';

/** Why a classroom list is empty: the given text, or that the child has no account there. */
export const withoutClassroom = (text: string) => (useFamily().childS?.bvinfo ? text : noClassroomAccount);
