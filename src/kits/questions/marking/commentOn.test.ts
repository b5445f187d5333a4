import { expect, it, vi } from 'vitest';
import { useOverlays } from '@/core/overlays';
import { usePrompt } from '@/core/prompt';
import { useUser } from '@/core/session';
import { platform } from '../../../../tests/platform';
import { commentOn } from './commentOn';
import type { CommentedAnswer } from './editComment';

it("doesn't overwrite the comment that a colleague has written meanwhile, unless the teacher confirms", async () => {
  const bvinfo = { uid: 10, ssk: 'aa', host: 'https://school.test' };
  useUser().loginEnd({ ssk: 'a', data: { uid: 1, children: [{ uid: 2, bvinfo }] } });
  const open = vi.spyOn(useOverlays(), 'open').mockResolvedValue(undefined);
  vi.spyOn(usePrompt(), 'confirm').mockResolvedValue(false);
  const present = { text: 'x = 1', comment: '' };
  await commentOn({ id: 7, ...present }, async () => ({ ...present }));
  const { send } = open.mock.calls[0]![1] as { send: (edited: CommentedAnswer) => Promise<void> };

  present.comment = '单位别忘了';
  await expect(send({ answer: 'x = 1', comment: '很好' })).rejects.toMatchObject({ kind: 'silent' });
  expect(platform.calls).toEqual([]);
});
