import type { ID } from '@/core/requests';
import { lokiService } from '@/core/storage';

/** Somebody met in a class, for the screens that show who wrote or sent something. */
export interface Contact {
  uid: ID;
  name: string;
  uname?: string;
  type: number;
  portraits?: string;
  /** Of a parent's own child: its place among them, which colours its portrait. */
  place?: number;
  /** The subjects that a teacher teaches. */
  subject?: string[];
  /** What a teacher does besides. */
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

/** Who was met last replaces what was known under the same uid. */
export const rememberContacts = (people: Contact[]) =>
  lokiService.setUserKey('friends', { ...contacts(), ...Object.fromEntries(people.map((one) => [one.uid, one])) });
