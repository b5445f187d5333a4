import { appConf } from '@/core/config/appConf';
import { dataOf, number, requestSV, shape, text, type Clean } from '@/core/requests';
import { decoded } from '@/core/text/decoded';
import { beautySub } from '@/core/text/format';
import { invitationOptions } from './options';

/** People invited directly, and by those who were invited. */
const split = shape({ immediateTotal: number, indirectTotal: number });

export const shareRecord = shape({
  inviteUrl: text,
  /** Who invites. */
  name: text,
  registerTotal: number,
  courseTotal: number,
  registerTotalArr: split,
  courseTotalArr: split,
  fromShareText: text,
  inviteRewardText: text,
  qrCodeText: text,
  rulesText: text,
  rulesExplained: text,
});
export type ShareRecord = Clean<typeof shareRecord>;

/** The platform encodes the link, but not always. */
const readLink = (address: string) => (address.includes('://') ? address : decoded(address));

/** With the app that it comes from and, in some apps, the name of who invites. */
function invitationLink(address: string, name: string) {
  const account = invitationOptions.chosen.byName ? `&account=${encodeURIComponent(name)}` : '';
  return `${readLink(address)}&from=${appConf.packageName}${account}`;
}

export async function getShare(): Promise<ShareRecord> {
  const record = dataOf(shareRecord, await requestSV.jsonp('user/myShare'));
  const name = beautySub(record.name, 6);
  return { ...record, name, inviteUrl: record.inviteUrl && invitationLink(record.inviteUrl, name) };
}
