import { expect, it } from 'vitest';
import { useUser } from '@/core/session';
import { rememberContacts } from '@/kits/people/classes/contacts';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { openScreen } from '../../../../tests/openScreen';
import ContactScreen from './ContactScreen.vue';

it("masks a contact's phone number and e-mail address", () => {
  fakeNavigation();
  useUser().loginEnd({ ssk: 'parent', data: { uid: 9 } });
  rememberContacts([{ uid: 3, name: '王慧', type: 2, phone: '13900139000', email: 'wanghui@example.com' }]);
  const { root } = openScreen(ContactScreen, { uid: '3' });
  expect(root.textContent).toContain('139*****000');
  expect(root.textContent).not.toContain('wanghui');
});
