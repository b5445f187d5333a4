export { useOutbox, type OutboxEntry } from './outbox';
export { registerSender, type Sender, type Step } from './senders';
