import { h, ref, type Ref } from 'vue';
import { beforeEach, expect, it, vi } from 'vitest';
import { usePrompt } from '@/core/prompt';
import { RequestFailure } from '@/core/requests';
import type { UnconfirmedSend } from '@/core/sendOnceCheckingList';
import { lokiService } from '@/core/storage';
import { openScreen } from '../../../tests/openScreen';
import AutoTextarea from '../inputs/AutoTextarea.vue';
import { useTextDraft } from './useDraft';

/** Waits for pending storage reads and writes. */
const settled = () => new Promise((resolve) => setTimeout(resolve, 20));

/** Opens a form with one text, whose draft is saved as `name`. `stored` is the platform's version of the text. */
function openForm(stored: string, name = 'note', isEdit = false, onSent?: () => void) {
  const text = ref(stored);
  let draft!: ReturnType<typeof useTextDraft>;
  const { root, close } = openScreen({
    setup() {
      draft = useTextDraft(name, text, () => stored, { isEdit, onSent });
      return () => h(AutoTextarea, { modelValue: text.value });
    },
  });
  void draft.offer();
  return { text, draft, close, isLocked: () => root.querySelector('textarea')!.readOnly };
}

/**
 * Simulates one visit to a text field and returns the text that it showed on opening. The visit types
 * `typed`, runs `end`, and closes the field without any clean-up, as when the phone kills the page.
 */
async function visit(
  stored: string,
  typed?: string,
  end?: (draft: ReturnType<typeof useTextDraft>, text: Ref<string>) => unknown,
  name?: string,
) {
  const { text, draft, close } = openForm(stored, name);
  await settled();
  const found = text.value;
  if (typed !== undefined) text.value = typed;
  await settled();
  await end?.(draft, text);
  await settled();
  close();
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

it('keeps the draft as it was before a sign-out, which may reset a part of the content', async () => {
  await visit('', '写到一半', (_, text) => {
    lokiService.closeUserDB();
    text.value = '写';
  });
  lokiService.loadUserDB(7);
  expect(await visit('', undefined, (draft) => draft.forget())).toBe('写到一半');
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

it.each([
  ['a new text that arrives', false, true, '写好的', '', ''],
  ['a new text that is refused', false, false, '写好的', '', '写好的'],
  ['an edited text that arrives', true, true, '写好的', '写好的', '写好的'],
  ['an edit without text, such as a ticked option, that is refused', true, false, '', '', ''],
])('locks a form that is opened again while it sends %s', async (_, isEdit, arrives, written, during, after) => {
  const action = vi.fn(
    () =>
      new Promise<void>(
        (resolve, reject) => (end = () => (arrives ? resolve() : reject(new RequestFailure('reply', {})))),
      ),
  );
  let end = () => {};
  const first = openForm('', 'sent', isEdit);
  await settled();
  first.text.value = written;
  await settled();
  const sending = first.draft.send(action).catch(() => {});
  first.close();
  // Content that depends on other screens may change now. The draft must stay as it was.
  first.text.value = '别处的';

  const onSent = vi.fn();
  const second = openForm('', 'sent', isEdit, onSent);
  await settled();
  expect([second.text.value, second.isLocked(), usePrompt().loadingText]).toEqual([
    during,
    true,
    isEdit ? '' : '提交中',
  ]);
  await expect(second.draft.send(action)).rejects.toMatchObject({ msg: '正在处理，请稍候' });
  end();
  await sending;
  await settled();
  expect([second.text.value, second.isLocked(), usePrompt().loadingText]).toEqual([after, false, '']);
  expect([action.mock.calls.length, onSent.mock.calls.length]).toEqual([1, arrives ? 1 : 0]);
  second.close();
  expect(await visit('', undefined, (draft) => draft.forget(), 'sent')).toBe(arrives ? '' : written);
});

it('keeps the record of an unconfirmed send for the next visit, even if the user leaves before it fails, until the draft is forgotten', async () => {
  const records: UnconfirmedSend[] = [];
  const sendOnce = (draft: ReturnType<typeof useTextDraft>) =>
    draft.send(async (attempt) => {
      records.push({ ...attempt });
      await settled();
      if (attempt.sentAt) return;
      attempt.sentAt = 5;
      throw new RequestFailure('transport');
    });
  await visit('', '写好的', (draft) => void sendOnce(draft).catch(() => {}));
  await settled();
  await visit('', undefined, sendOnce);
  await visit('', '另一段', async (draft) => {
    await sendOnce(draft).catch(() => {});
    await draft.forget();
    await sendOnce(draft).catch(() => {});
  });
  expect(records).toEqual([{}, { sentAt: 5 }, {}, {}]);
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
