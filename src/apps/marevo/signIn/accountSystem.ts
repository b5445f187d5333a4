import { localStorage } from '@/core/storage';

/** The account systems of partners are numbered; this is the app's own. */
export const ownSystem = 6;
const withoutChildren = 1;
const key = 'userType';

/** Keeps in which system the account that signs in is known. */
export const rememberSystem = (system: number) => localStorage.set(key, system);

/** One partner looks after the children by itself. */
export const managesChildren = () => Number(localStorage.get(key)) !== withoutChildren;
