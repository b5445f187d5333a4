import { beforeEach, expect, it, vi } from 'vitest';
import { RequestFailure } from '@/core/requests';
import { lokiService } from '@/core/storage';
import { recordVoice } from '@/ui/voice/recordVoice';
import { fakeDevice } from '../../../../tests/fakeDevice';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { openScreen } from '../../../../tests/openScreen';
import CommentEditor from './CommentEditor.vue';

vi.mock('@/ui/voice/recordVoice', () => ({ recordVoice: vi.fn() }));

/** Waits for pending storage reads and writes. */
const settled = () => new Promise((resolve) => setTimeout(resolve, 20));

const url = 'https://files.test/1.mp3';
const commentOf = (...blocks: string[]) => blocks.map((block) => `<div class="mark-comment">${block}</div>`).join('');
const voice = `<audio duration=900 src=${url}></audio>`;

/**
 * Opens the editor on the platform's `comment`, and taps a button or types for each step. Returns the comment that
 * was sent last. Every reply is lost, and the editor closes without any clean-up, as when the phone kills the page.
 */
async function visit(comment: string, ...steps: string[]) {
  const send = vi.fn().mockRejectedValue(new RequestFailure('transport', {}));
  const { root, close } = openScreen(CommentEditor, {}, { id: 7, answer: '', comment, send, upload: async () => url });
  await settled();
  for (const step of steps) {
    const button = [...root.querySelectorAll('button')].find(({ textContent }) => textContent === step);
    const field = root.querySelector('textarea')!;
    button?.click();
    if (!button) field.value += step;
    field.dispatchEvent(new Event('input'));
    await settled();
  }
  close();
  return send.mock.lastCall?.[0].comment;
}

beforeEach(() => {
  lokiService.loadUserDB(7);
  fakeNavigation();
  fakeDevice();
});

it('keeps texts and recordings in order, and restores the draft without what the platform already has', async () => {
  const old = commentOf('旧');
  vi.mocked(recordVoice)
    .mockResolvedValueOnce(undefined)
    .mockResolvedValue({ nativeURL: 'file:///1.wav', duration: 900 });
  const sent = await visit(old, '一', '语音', '二', '语音', '三', '保存', '四');
  expect(sent).toBe(commentOf('旧', '一二', voice, '三'));
  // The save may have arrived or not.
  for (const present of [old, sent]) expect(await visit(present, '保存')).toBe(commentOf('旧', '一二', voice, '三四'));
  // The last save has arrived.
  expect(await visit(commentOf('旧', '一二', voice, '三四'), '五', '保存')).toBe(
    commentOf('旧', '一二', voice, '三四', '五'),
  );
});
