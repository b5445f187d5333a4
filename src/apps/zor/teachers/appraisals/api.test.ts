import { expect, it } from 'vitest';
import { useAppProfile } from '@/core/profile';
import { useUser } from '@/core/session';
import { platform } from '../../../../../tests/platform';
import { pupil } from '../../pupil';
import { addCategory, addTemplate } from './api';

it('does not add a category or comment that already exists', async () => {
  useAppProfile().pupil = pupil;
  useUser().loginEnd({ ssk: 'account', data: { uid: 1, utype: 2, bvssk: 'room' } });
  const catalog = [
    { id: 1, title: '期末', template: [{ id: 2, text: '进步很大' }] },
    { id: 3, title: '平时', template: [] },
  ];
  platform.answer('dsapi/appraise/catalogList', { data: { catalog } });
  for (const route of ['addCatalog', 'addTemplate']) platform.answer(`dsapi/appraise/${route}`);
  for (const title of ['期末', '期中']) await addCategory(title);
  for (const id of [1, 3]) await addTemplate(id, '进步很大');
  const added = platform.calls.filter(({ route }) => route.includes('/add'));
  expect(added.map(({ params }) => params)).toMatchObject([{ catalog: '期中' }, { catelogId: '3', text: '进步很大' }]);
});
