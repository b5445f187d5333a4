import type { Sender } from '@/core/outbox';
import { RequestFailure } from '@/core/requests';
import type { Arrived, OutgoingMessage } from './message';

/** Posts a message to the platform. `value` is its text or its file's public URL. */
export type Post<To> = (draft: OutgoingMessage<To>, value: string) => Promise<Omit<Arrived, 'value'>>;

async function upload(file: string) {
  const { $fileTransfer } = await import('@/device/fileTransfer');
  return $fileTransfer.upload(file, { from: 'tutor' }).catch(() => {
    throw new RequestFailure('reply', { msg: '发送失败，请重新尝试' });
  });
}

/**
 * Creates the outbox sender for a chat: uploads the file, then posts the message. A
 * post that may have arrived is never retried automatically.
 */
export const createChatSender =
  <To>(load: () => Promise<Post<To>>): Sender<OutgoingMessage<To>, Arrived> =>
  async (draft, step) => {
    const value = draft.kind === 'text' ? draft.value : await step('upload', () => upload(draft.value));
    const post = await load();
    return { value, ...(await step('post', () => post(draft, value), { once: true })) };
  };
