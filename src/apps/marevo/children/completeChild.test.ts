import { expect, it, vi } from 'vitest';
import { useUser } from '@/core/session';
import { useFamily } from '@/kits/pupil';
import { fakeNavigation } from '../../../../tests/fakeNavigation';
import { openScreen } from '../../../../tests/openScreen';
import { platform } from '../../../../tests/platform';
import CompleteChildScreen from './CompleteChildScreen.vue';

it('sends unchanged fields as they were, and applies the reply to the edited child even if another is selected', async () => {
  const go = fakeNavigation();
  const known = {
    uid: 3,
    realName: '诗涵',
    sex: 2,
    gradeID: 10,
    gradeName: '高一',
    subSubjectID: 2,
    subSubject: '文科',
    areaID: 5,
    area: '杭州',
  };
  useUser().loginEnd({ data: { uid: 1, children: [{ uid: 2, uname: '宇航' }, known] } });
  const family = useFamily();
  family.selectChildByUid(3);
  platform.answer('parents/user/perfectChild', { data: { peopleSub: 2, peopleSubName: '文科' } });
  const screen = openScreen(CompleteChildScreen);
  screen.submit();
  family.selectChildByUid(2);
  await vi.waitFor(() => expect(go).toHaveBeenCalledWith('main.home'));
  expect(platform.calls[0]!.params).toMatchObject({
    childID: '3',
    gradeID: '10',
    peopleSub: '2',
    areaID: '5',
    name: '诗涵',
  });
  expect(family.children).toMatchObject([{ uname: '宇航' }, { ...known, uname: '诗涵', schoolTypeID: 3 }]);
});
