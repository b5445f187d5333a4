import { maybeText, RequestFailure, shape } from '@/core/requests';
import { alreadyBound } from '@/kits/people/binding/findBound';

/** Data of a rejected binding: the child's name and the parent that the child is already bound to. */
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
  /** The action to take if the user confirms. Undefined if the dialog only informs. */
  next?: Next;
}

/**
 * Returns the dialog to show when binding a child by account and password is
 * rejected. Undefined means: show the platform's message instead.
 */
export function refusedPassword(error: RequestFailure): Question<'insist'> | undefined {
  const held = heldChild(error);
  if (error.status === alreadyBound) return { body: `${error.msg}\n（可在当前家长解绑孩子后再关联）` };
  if (held && !held.hasContact) return { body: `${held.byAccount}, 确定要关联吗？`, next: 'insist' };
  if (held && error.status === heldByOther) return { body: `${held.byContact}, 无法再关联` };
  return undefined;
}

/** Returns the dialog to show when binding a child by QR code is rejected. Undefined means: show the platform's message instead. */
export function refusedRequest(error: RequestFailure): Question<'replace' | 'insist'> | undefined {
  const held = heldChild(error);
  if (error.status === alreadyBound) return { body: error.msg, next: 'replace' };
  if (held && !held.hasContact) return { body: `${held.byAccount}, 确定要关联吗？`, next: 'insist' };
  if (held && error.status === heldByOther) return { body: `${held.byAccount}, 确定要更换关联？`, next: 'replace' };
  return undefined;
}
