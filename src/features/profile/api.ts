import { dataOf, id, listOf, number, requestSV, shape, text, type Clean } from '@/core/requests';
import { readAccount, useUser } from '@/core/session';
import { md5 } from '@/core/text/crypto';
import { keepInAccount } from '@/kits/people/account/keepInAccount';

/** Renews who the pupil's parents are. */
export const loadParents = () => keepInAccount(
  requestSV.jsonp('system/getRelevance').then(({ data }) => ({ parents: readAccount({ parents: data }).parents })),
);

const schoolRecord = shape({ id, name: text, schoolTypeID: number });
export const schoolList = shape({ school: listOf(schoolRecord) });
export type School = Clean<typeof schoolRecord>;

export const getSchools = async (areaID?: string) =>
  dataOf(schoolList, await requestSV.jsonp('system/getSchoolList', { areaID, schoolTypeID: useUser().info?.schoolTypeID })).school;

export const setSchool = ({ id: schoolID, schoolTypeID }: School) => requestSV.jsonp('user/setSchool', { schoolID, schoolTypeID });

export const setNick = (nick: string) => requestSV.jsonp('user/setNick', { nick });

export const changePassword = (present: string, next: string) =>
  requestSV.jsonp('user/setPwd', { oldpwd: md5(present), newpwd: md5(next) });
