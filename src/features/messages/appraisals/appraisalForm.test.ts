/*
 * Mounts the form three times within one session and compares the number of dialogs after each
 * visit.
 */
import { expect, it } from 'vitest';
import { usePrompt } from '@/core/prompt';
import { requestSV } from '@/core/requests';
import { useUser } from '@/core/session';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { openScreen } from '../../../../tests/openScreen';
import { turns } from '../../../../tests/turns';
import AppraisalForm from './AppraisalForm.vue';

it('offers an unsent appraisal again only for the child that it is about', async () => {
  fakeNavigation();
  useUser().loginEnd({ ssk: 'parent', data: { uid: 9 } });
  /** Opens the form for a child, types a text, leaves, and returns the number of questions asked so far. */
  async function visit(uid: number, text = '') {
    const { root, close } = openScreen(AppraisalForm, {}, { request: requestSV, uid });
    await turns();
    const field = root.querySelector('textarea')!;
    // Setting the value from code fires no event, so `input` is dispatched by hand.
    field.value = text;
    field.dispatchEvent(new Event('input'));
    await turns();
    close();
    return usePrompt().dialogs.length;
  }
  // The awaits run one after the other: the text left for child 1 raises nothing for child 2, but
  // one question when child 1 returns.
  expect([await visit(1, '每天自己整理书包'), await visit(2), await visit(1)]).toEqual([0, 0, 1]);
});
