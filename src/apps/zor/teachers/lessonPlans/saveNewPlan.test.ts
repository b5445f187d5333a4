import { beforeEach, expect, it } from 'vitest';
import { useAppProfile } from '@/core/profile';
import { useUser } from '@/core/session';
import { platform } from '../../../../../tests/platform';
import { pupil } from '../../pupil';
import { saveNewPlan } from './saveNewPlan';
import { newPlan } from './workingPlan';

beforeEach(() => {
  useAppProfile().pupil = pupil;
  useUser().loginEnd({ ssk: 'account', data: { uid: 1, utype: 2, bvssk: 'room' } });
});

it.each([
  [5, 'resolves'],
  [6, 'rejects'],
] as const)(
  'after a lost reply, if the listed plan of the same name has lecture %i, saving %s',
  async (contentID, end) => {
    platform.answer('teachingV3/prepare/listMyUpload', { data: { list: [] } });
    platform.answer('teachingV3/prepare/view', { data: { items: [{ type: 3, resource: [{ type: 26, contentID }] }] } });
    platform.answer('dsapi/prepare/save', () => {
      platform.answer('teachingV3/prepare/listMyUpload', { data: { list: [{ id: 9, title: '三角形 第1课时' }] } });
      throw Object.assign(new Error('lost'), { httpStatus: 0 });
    });
    const plan = newPlan('三角形');
    plan.class.toggle({ id: 5, type: 26 });
    const saved = saveNewPlan({}, plan, { textbookID: 802, tagID: 80201 });
    await (end === 'resolves'
      ? expect(saved).resolves.toBeUndefined()
      : expect(saved).rejects.toMatchObject({ kind: 'transport' }));
  },
);
