import type { ReplyEnvelope } from '@/core/requests';
import { untilSignOut } from '@/core/storage';

/** The server's reply with the unit challenge's paper, handed to the answer screen. */
export const openedUnit = untilSignOut<ReplyEnvelope>();
