import { exclusive } from '@/core/exclusive';
import { dataOf, requestP, requestSV, type RequestService } from '@/core/requests';
import { readAccount, useUser } from '@/core/session';
import { md5 } from '@/core/text/crypto';
import { updateAccount } from '@/kits/people/account/updateAccount';
import { schoolList, type School } from '@/kits/people/schooling/schools';

/** Reloads the pupil's parents into the account's record. */
export const loadParents = (request: Pick<RequestService<never>, 'jsonp'> = requestSV) =>
  updateAccount(
    request.jsonp('system/getRelevance').then(({ data }) => ({ parents: readAccount({ parents: data }).parents })),
  );

export const getSchools = async (areaID?: string) =>
  dataOf(
    schoolList,
    await requestSV.jsonp('system/getSchoolList', { areaID, schoolTypeID: useUser().info?.schoolTypeID }),
  ).school;

export const setSchool = ({ id: schoolID, schoolTypeID }: School) =>
  requestSV.jsonp('user/setSchool', { schoolID, schoolTypeID });

export const setNick = (nick: string) => requestP.jsonp('user/setNick', { nick });

export const changePassword = exclusive((present: string, next: string) =>
  requestP.jsonp('user/setPwd', { oldpwd: md5(present), newpwd: md5(next) }),
);
