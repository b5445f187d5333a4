import type { ReplyEnvelope } from '@/core/requests';
import { handOver } from '@/core/storage';

/** The paper of the unit challenge that is about to be taken, as it came. */
export const openedUnit = handOver<ReplyEnvelope>();
