import { featureOptions } from '@/core/featureOptions';

export interface InvitationOptions {
  /** The links carry the name of who invites. */
  byName?: boolean;
}

export const invitationOptions = featureOptions<InvitationOptions>();
