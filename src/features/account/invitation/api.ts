import { appConf } from '@/core/config/appConf';
import { dataOf, number, requestSV, shape, text, type Clean } from '@/core/requests';
import { decoded } from '@/core/text/decoded';
import { beautySub } from '@/core/text/beautySub';
import { invitationOptions } from './options';

/** Counts of invited people: `immediateTotal` were invited by the user, `indirectTotal` by the user's invitees. */
const split = shape({ immediateTotal: number, indirectTotal: number });

export const shareRecord = shape({
  inviteUrl: text,
  /** The inviter's name. */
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

/** Decodes the link if necessary: the platform usually URL-encodes it, but not always. */
const readLink = (address: string) => (address.includes('://') ? address : decoded(address));

/** Builds the invitation link, adding the app's package name and, in some apps, the inviter's name. */
function invitationLink(address: string, name: string) {
  const account = invitationOptions.chosen.byName ? `&account=${encodeURIComponent(name)}` : '';
  return `${readLink(address)}&from=${appConf.packageName}${account}`;
}

export async function getShare(): Promise<ShareRecord> {
  const record = dataOf(shareRecord, await requestSV.jsonp('user/myShare'));
  const name = beautySub(record.name, 6);
  return { ...record, name, inviteUrl: record.inviteUrl && invitationLink(record.inviteUrl, name) };
}
