import { localStorage } from '@/core/storage';

/** The id of the app's own account system. Partners' systems have other ids. */
export const ownSystem = 6;
const withoutChildren = 1;
const key = 'userType';

/** Stores which account system the user signs in with. */
export const rememberSystem = (system: number) => localStorage.set(key, system);

/**
 * Returns true if the parent may manage the children in this app. False for
 * accounts of the partner system that manages children itself.
 */
export const managesChildren = () => Number(localStorage.get(key)) !== withoutChildren;
