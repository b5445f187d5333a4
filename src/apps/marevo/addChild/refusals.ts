import { maybeText, RequestFailure, shape } from '@/core/requests';
import { alreadyBound } from '@/kits/people/binding/findBound';

/** Whom a refused binding names: the child, and the parent who has it already. */
const holder = shape({ stuRealName: maybeText, paccount: maybeText, phone: maybeText, email: maybeText });

const heldByOther = 25;

function heldChild({ data }: RequestFailure) {
  const { stuRealName, paccount, phone, email } = holder(data);
  if (!stuRealName) return undefined;
  const contact = phone ?? email;
  const text = (parent = '') => `孩子（${stuRealName}）已经关联了家长（${parent}）`;
  return { hasContact: Boolean(contact), byAccount: text(paccount ?? contact), byContact: text(contact) };
}

interface Question<Next extends string> {
  body: string;
  /** What follows from a yes; nothing where there is nothing to ask. */
  next?: Next;
}

/** A child bound by its account and password; nothing when the platform's own words are to be shown. */
export function refusedPassword(error: RequestFailure): Question<'insist'> | undefined {
  const held = heldChild(error);
  if (error.status === alreadyBound) return { body: `${error.msg}\n（可在当前家长解绑孩子后再关联）` };
  if (held && !held.hasContact) return { body: `${held.byAccount}, 确定要关联吗？`, next: 'insist' };
  if (held && error.status === heldByOther) return { body: `${held.byContact}, 无法再关联` };
  return undefined;
}

/** A child asked by its scanned code. */
export function refusedRequest(error: RequestFailure): Question<'replace' | 'insist'> | undefined {
  const held = heldChild(error);
  if (error.status === alreadyBound) return { body: error.msg, next: 'replace' };
  if (held && !held.hasContact) return { body: `${held.byAccount}, 确定要关联吗？`, next: 'insist' };
  if (held && error.status === heldByOther) return { body: `${held.byAccount}, 确定要更换关联？`, next: 'replace' };
  return undefined;
}
