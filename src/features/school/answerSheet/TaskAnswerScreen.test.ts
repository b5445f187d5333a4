import { beforeEach, expect, it, vi } from 'vitest';
import { usePrompt } from '@/core/prompt';
import { useUser } from '@/core/session';
import { wait } from '@/core/wait';
import { useFamily } from '@/kits/pupil';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { openScreen } from '../../../../tests/openScreen';
import { platform } from '../../../../tests/platform';
import { turns } from '../../../../tests/turns';
import TaskAnswerScreen from './TaskAnswerScreen.vue';

const submit = undefined;

beforeEach(() => {
  fakeNavigation({ back: vi.fn() });
  const child = (uid: number, ssk: string) => ({ uid, bvinfo: { uid: uid * 10, ssk, host: 'https://school.test' } });
  useUser().loginEnd({ ssk: 'parent', data: { uid: 9, children: [child(1, 'first'), child(2, 'second')] } });
});

/** Waits for the screen and the device's storage. Counts turns of the event loop too, because a busy machine makes few in 50 ms. */
async function settle() {
  await wait(50);
  await turns();
}

/** Opens the task from a homework that has this answer, types texts or submits, leaves, and returns the text that was shown first. */
async function visit(answer: string, ...steps: (string | typeof submit)[]) {
  const { root, close } = openScreen(TaskAnswerScreen, { itemID: '5', assignmentId: '3', answer });
  await settle();
  const field = root.querySelector('textarea')!;
  const shown = field.value;
  for (const step of steps) {
    if (step === submit) root.querySelector<HTMLElement>('.action-button')!.click();
    else {
      field.value = step;
      field.dispatchEvent(new Event('input'));
    }
    await settle();
  }
  close();
  await settle();
  return shown;
}

it('asks which answer to keep only if one is from another device, not after a lost reply or with an old homework', async () => {
  let stored = '';
  let isReplyLost = false;
  platform.answer('teachingV3/stuhomework/detail', () => ({
    data: { detail: { items: [{ assignmentItemID: 5, answer: stored }] } },
  }));
  platform.answer('teachingV3/stuhomework/submitTaskItem', ({ params }) => {
    // The platform may serialise the answer differently.
    stored = params['data[answer]']!.replace('"type":1', '"type":"1"');
    if (isReplyLost) throw Object.assign(new Error('offline'), { httpStatus: 0 });
    return {};
  });

  expect(await visit('', '甲', submit)).toBe('');
  isReplyLost = true;
  expect(await visit('', '乙', submit, '甲')).toBe('甲');
  isReplyLost = false;
  expect(await visit(stored, submit)).toBe('甲');
  expect(await visit(stored, '丙')).toBe('甲');
  expect(usePrompt().dialogs).toHaveLength(0);
  stored = '[{"type":1,"value":"乙"}]';
  await visit(stored, submit);
  // Another device went back to an answer that this one had replaced.
  expect(usePrompt().dialogs).toHaveLength(1);
  usePrompt().dialogs[0]!.close();
  await visit('[{"type":1,"value":"别处的"}]');
  expect(usePrompt().dialogs).toHaveLength(1);
});

it('hands the task in for the child it was opened for, although a sibling is selected meanwhile', async () => {
  useFamily().selectChildByUid(2);
  platform.answer('teachingV3/stuhomework/detail', () => {
    useFamily().selectChildByUid(1);
    return { data: { detail: { items: [] } } };
  });
  platform.answer('teachingV3/stuhomework/submitTaskItem');
  await visit('', '甲', submit);
  await vi.waitFor(() => expect(platform.calls.map(({ params }) => params.ssk)).toEqual(['second', 'second']));
});

it('asks before it hands the task in if only the check for an answer from another device fails', async () => {
  useFamily().selectChildByUid(2);
  platform.answer('teachingV3/stuhomework/submitTaskItem');
  for (const [choice, tips] of [
    ['稍后再交', []],
    ['仍要提交', ['提交成功']],
  ] as const) {
    await visit('', '乙', submit);
    const { buttons, tap } = usePrompt().dialogs.at(-1)!;
    tap(buttons.find(({ text }) => text === choice)!);
    await settle();
    expect(usePrompt().tips.map(({ text }) => text)).toEqual(tips);
  }
});
