import { untilSignOut } from '@/core/storage';

/**
 * True if the pupil has paid for the course since the app was opened. A renewed course counts as running
 * then, although the platform reports it as expired until it has heard of the payment.
 */
export const isJustPaid = untilSignOut<true>();
