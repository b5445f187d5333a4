import 'fake-indexeddb/auto';
import { effectScope, nextTick } from 'vue';
import { expect, it } from 'vitest';
import { usePrompt } from '@/core/prompt';
import { useTaskDraft } from './useTaskDraft';

const settled = () => new Promise((resolve) => setTimeout(resolve, 20));

async function open(handedIn?: string) {
  const scope = effectScope();
  const draft = scope.run(() => useTaskDraft('1/5', handedIn))!;
  await settled();
  return { ...draft, leave: scope.stop.bind(scope) };
}

it("a task's draft is restored on the next visit until it is handed in", async () => {
  const first = await open();
  first.text.value = '读完了';
  first.pieces.push({ type: 'picture', file: 'data:1' });
  await nextTick();
  await settled();
  first.leave();

  const second = await open();
  expect([second.text.value, second.pieces]).toEqual(['读完了', [{ type: 'picture', file: 'data:1' }]]);
  // Meanwhile another phone has handed in a different answer.
  const third = await open('[{"type":1,"value":"已交"}]');
  const { buttons, tap } = usePrompt().dialogs[0]!;
  tap(buttons.find(({ text }) => text === '这里的答案')!);
  await settled();
  expect([third.text.value, third.isNews('[{"type":1,"value":"已交"}]'), third.isNews('')]).toEqual([
    '读完了',
    false,
    true,
  ]);

  await second.forget();
  expect((await open()).text.value).toBe('');
});

it("a task's draft is restored without a conflict if it was sent but the reply was lost", async () => {
  const first = await open('');
  first.text.value = 'A';
  await first.sending('[{"type":1,"value":"A"}]');
  first.text.value = 'A and B';
  await settled();
  first.leave();
  expect((await open('[{"type":"1","value":"A"}]')).text.value).toBe('A and B');
  await first.forget();
});
