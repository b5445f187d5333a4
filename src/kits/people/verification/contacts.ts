import { $verify } from '@/core/text/verify';

/** The platforms' codes for kinds of contact details. */
export const ContactKind = { phone: 1, email: 2 } as const;
export type ContactKind = (typeof ContactKind)[keyof typeof ContactKind];

export const contactKinds = {
  [ContactKind.phone]: { field: 'phone', name: '手机号', shortName: '手机', pattern: $verify.phone },
  [ContactKind.email]: { field: 'email', name: '邮箱', shortName: '邮箱', pattern: $verify.email },
} as const;
