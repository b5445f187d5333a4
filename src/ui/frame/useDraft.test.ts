import 'fake-indexeddb/auto';
import { effectScope, ref, type Ref } from 'vue';
import { beforeEach, expect, it } from 'vitest';
import { usePrompt } from '@/core/prompt';
import { lokiService } from '@/core/storage';
import { useTextDraft } from './useDraft';

/** Waits for pending storage reads and writes. */
const settled = () => new Promise((resolve) => setTimeout(resolve, 20));

/**
 * Simulates one visit to a text field and returns the text that it showed on opening.
 * `stored` is the platform's version of the text. The visit types `typed`, runs `end`, and
 * closes the field without any clean-up, as when the phone kills the page.
 */
async function visit(
  stored: string,
  typed?: string,
  end?: (draft: ReturnType<typeof useTextDraft>, text: Ref<string>) => unknown,
  name = 'note',
) {
  const scope = effectScope();
  const text = ref(stored);
  const draft = scope.run(() => useTextDraft(name, text, () => stored))!;
  void draft.offer();
  await settled();
  const found = text.value;
  if (typed !== undefined) text.value = typed;
  await settled();
  await end?.(draft, text);
  await settled();
  scope.stop();
  return found;
}

beforeEach(() => lokiService.loadUserDB(7));

it('restores a draft only for the same account and name, until it is forgotten', async () => {
  expect(await visit('', '写到一半')).toBe('');
  expect(await visit('', undefined, undefined, 'another')).toBe('');
  lokiService.loadUserDB(8);
  expect(await visit('')).toBe('');
  lokiService.loadUserDB(7);
  expect(await visit('', undefined, (draft) => draft.forget())).toBe('写到一半');
  expect(await visit('')).toBe('');
  expect(usePrompt().dialogs).toHaveLength(0);
});

it.each<[string, Parameters<typeof visit>[2], string]>([
  ['sent', (draft) => draft.forget(), '旧的'],
  [
    "changed back to the platform's version",
    (_, text) => {
      text.value = '旧的';
    },
    '旧的',
  ],
  ['sent with a delayed reply', (draft) => void setTimeout(draft.forget), '旧的'],
  [
    'sent and another text was typed in the same field',
    async (draft, text) => {
      text.value = '旧的';
      await draft.forget();
      text.value = '下一段';
    },
    '下一段',
  ],
])("doesn't restore the old draft after a text was %s", async (_, end, next) => {
  await visit('旧的', '新的', end);
  expect(await visit('旧的', undefined, (draft) => draft.forget())).toBe(next);
});

it("keeps the next visit's text if the reply to the earlier text comes late", async () => {
  let forget = async () => {};
  await visit('', '第一段', (draft) => {
    forget = draft.forget;
  });
  await visit('', '第二段');
  await forget();
  expect(await visit('', undefined, (draft) => draft.forget())).toBe('第二段');
});

it.each([
  ['继续', '新的'],
  ['重新填写', '别人写的'],
])("asks if the platform's text has changed meanwhile, and follows the choice: %s", async (answer, expected) => {
  await visit('旧的', '新的');
  await visit('别人写的', undefined, async (_, text) => {
    expect(text.value).toBe('别人写的');
    const [dialog] = usePrompt().dialogs;
    dialog!.tap(dialog!.buttons.find((button) => button.text === answer)!);
  });
  // The dialog isn't shown again.
  expect(await visit('别人写的', undefined, (draft) => draft.forget())).toBe(expected);
});

it("doesn't ask if the platform already has the draft's text", async () => {
  await visit('旧的', '新的');
  expect(await visit('新的')).toBe('新的');
  expect([await visit('旧的'), usePrompt().dialogs.length]).toEqual(['旧的', 0]);
});
