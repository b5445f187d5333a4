import { featureOptions } from '@/core/featureOptions';

export interface RegistrationOptions {
  /** The title for who has been invited. */
  invitedTitle: string;
  /** Says that it worked, before the profile is asked for. */
  success?: { title: string; action: string };
  /** Greets a new pupil on home. */
  welcome?: () => unknown;
}

export const registrationOptions = featureOptions<RegistrationOptions>();
