import { featureOptions } from '@/core/featureOptions';

export interface InvitationOptions {
  /** Adds the inviter's name to the links. */
  byName?: boolean;
}

export const invitationOptions = featureOptions<InvitationOptions>();
