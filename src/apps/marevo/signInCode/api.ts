import { dataOf, number, shape, text } from '@/core/requests';
import { useUser } from '@/core/session';
import { returnRsa } from '@/core/text/crypto';
import type { Classroom } from '@/kits/pupil';

export const dynamicCode = shape({ code: text });
export const codeUse = shape({ /** 1 once the child has signed in with the code. */ status: number, loginMsg: text });

/** Requests a one-time code with which the child signs in on the pupils' device. */
export const issueSignInCode = async ({ request }: Classroom) =>
  dataOf(dynamicCode, await request.jsonp('user/getStudentDynamicCode', { pid: await returnRsa(useUser().info!.uid!) }))
    .code;

export const useOfCode = async ({ request }: Classroom) =>
  dataOf(codeUse, await request.post('user/checkStudentDynamicCode'));
