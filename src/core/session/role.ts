/** The kind of account. Both platforms use these numbers in `utype`, `userTypeID` and a class member's `type`. */
export const Role = { pupil: 1, teacher: 2, parent: 3 } as const;
export type Role = (typeof Role)[keyof typeof Role];
