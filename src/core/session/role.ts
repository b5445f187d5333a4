/** The kind of an account, as both platforms number it (`utype`, `userTypeID`, a class member's `type`). */
export const Role = { pupil: 1, teacher: 2, parent: 3 } as const;
export type Role = (typeof Role)[keyof typeof Role];
