import type { ID } from '@/core/requests';
import { lokiService } from '@/core/storage';

/** A cached class member, for screens that show the author or sender of something. */
export interface Contact {
  uid: ID;
  name: string;
  uname?: string;
  type: number;
  portraits?: string;
  /** Index among the signed-in parent's children, which sets the portrait's colour. Only set for those children. */
  place?: number;
  /** The subjects that a teacher teaches. */
  subject?: string[];
  /** A teacher's additional role. */
  position?: string;
  phone?: string;
  email?: string;
  outsideHost?: ID;
  parent?: Relative[];
  children?: Relative[];
}

interface Relative {
  uid: ID;
  name: string;
  portraits?: string;
}

const contacts = () => lokiService.getUserKey<Record<string, Contact>>('friends', {});

export const contactOf = (uid: ID): Contact | undefined => contacts()[uid];

/** Adds people to the contact cache, replacing entries with the same uid. */
export const rememberContacts = (people: Contact[]) =>
  lokiService.setUserKey('friends', { ...contacts(), ...Object.fromEntries(people.map((one) => [one.uid, one])) });
